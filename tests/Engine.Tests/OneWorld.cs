// There is one current world at a time, so the tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
