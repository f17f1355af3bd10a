// A process has one current world, so the tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
