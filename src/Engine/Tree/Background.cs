namespace Quillmoor.Engine;

/// <summary>Runs work on other threads while the game continues. The result is polled once per frame.</summary>
public static class Background
{
    [ThreadStatic]
    private static List<Task>? _running;

    public static Task<T> Run<T>(Func<T> work) => Note(Task.Run(work));

    public static Task Run(Action work) => Note(Task.Run(work));

    /// <summary>Waits for everything started on this thread, for callers that step frames faster than real time.</summary>
    public static void Wait()
    {
        if (_running is { Count: > 0 })
        {
            // Exceptions are handled by the callers that started the tasks.
            Task.WhenAll(_running).ContinueWith(_ => { }, TaskScheduler.Default).Wait();
            _running.Clear();
        }
    }

    internal static T Note<T>(T task)
        where T : Task
    {
        _running ??= [];
        _running.RemoveAll(earlier => earlier.IsCompleted);
        _running.Add(task);
        return task;
    }
}
