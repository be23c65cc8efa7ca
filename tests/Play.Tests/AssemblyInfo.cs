// There is one screen with one pointer.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
