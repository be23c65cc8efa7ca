namespace Quillmoor.Engine;

/// <summary>
/// Reads and unpacks off the main thread. A battle wants hundreds of things at once; they leave a thread to everybody else, or lines to the
/// server would neither speak nor hear until the last picture is there.
/// </summary>
public static class ReadingThreads
{
    private static readonly TaskFactory Threads = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount - 1)).ConcurrentScheduler);

    public static Task<T> Read<T>(Func<T> read) => Background.Note(Threads.StartNew(read));
}
