namespace Quillmoor.Engine;

/// <summary>
/// Reads and decodes in the background. A battle requests hundreds of assets at once; one thread is left free for other work, or the
/// connections to the server would stall until the last image is loaded.
/// </summary>
public static class ReadingThreads
{
    private static readonly TaskFactory Threads = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler);

    public static Task<T> Read<T>(Func<T> read) => Background.Note(Threads.StartNew(read));
}
