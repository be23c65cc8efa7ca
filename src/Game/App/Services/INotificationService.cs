namespace Quillmoor.Game;

/// <summary>A platform's service for local notifications while the app isn't running.</summary>
public interface INotificationService
{
    /// <param name="badge">Number on the app's icon.</param>
    void Schedule(TimeSpan after, string title, string text, int badge);
}

/// <summary>For desktops, which have no such service.</summary>
public sealed class NoNotificationService : INotificationService
{
    public void Schedule(TimeSpan after, string title, string text, int badge)
    {
    }
}
