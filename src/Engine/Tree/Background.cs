namespace Quillmoor.Engine;

/// <summary>What other threads read or write for the world while it goes on. The result is polled once a frame.</summary>
public static class Background
{
    [ThreadStatic]
    private static List<Task>? _running;

    public static Task<T> Run<T>(Func<T> work) => Note(Task.Run(work));

    public static Task Run(Action work) => Note(Task.Run(work));

    /// <summary>Lets everything end that was begun on this thread: for whoever steps frames faster than their time passes.</summary>
    public static void Wait()
    {
        if (_running is { Count: > 0 })
        {
            // Who asked for it looks at what went wrong.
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
