// The game has one world and one manager in a process, so one test at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
