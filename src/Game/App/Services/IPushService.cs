namespace Quillmoor.Game;

/// <summary>A platform's service for push messages. Its events are raised on the main thread.</summary>
public interface IPushService
{
    /// <summary>Raised when this device has a new token for messages.</summary>
    event Action<string> TokenReceived;

    event Action<PushMessage> MessageReceived;

    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}

public sealed record PushMessage(string From, string MessageType);

/// <summary>For desktops, which have no such service.</summary>
public sealed class NoPushService : IPushService
{
    public event Action<string> TokenReceived
    {
        add { }
        remove { }
    }

    public event Action<PushMessage> MessageReceived
    {
        add { }
        remove { }
    }

    public Task Subscribe(string topic) => Task.CompletedTask;

    public Task Unsubscribe(string topic) => Task.CompletedTask;
}
