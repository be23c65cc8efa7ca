// All tests share one screen with one pointer.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: TestCollectionOrderer("Quillmoor.Play.Tests.LongestFirst", "Quillmoor.Play.Tests")]
