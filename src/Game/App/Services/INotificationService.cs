namespace Quillmoor.Game;

/// <summary>What a platform offers to remind its players of an app that isn't running.</summary>
public interface INotificationService
{
    /// <param name="badge">Number on the app's icon.</param>
    void Schedule(TimeSpan after, string title, string text, int badge);
}

/// <summary>Desktops have no such service.</summary>
public sealed class NoNotificationService : INotificationService
{
    public void Schedule(TimeSpan after, string title, string text, int badge)
    {
    }
}
