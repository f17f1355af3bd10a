// The game has one world and one manager in a process, so tests run one at a time. The games of two or three players have
// load contexts of their own, and run in parallel.
[assembly: CollectionBehavior(CollectionBehavior.CollectionPerAssembly)]
