// The game has one world and one manager in a process, so one test at a time. The games of two or three players have load
// contexts of their own, and are played beside that.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
