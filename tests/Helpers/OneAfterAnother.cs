// There is one theatre, so the tests take turns in it.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
