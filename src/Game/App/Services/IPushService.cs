namespace Quillmoor.Game;

/// <summary>What a platform offers to wake its apps from afar. Its events come on the main thread.</summary>
public interface IPushService
{
    /// <summary>This device has a new address for messages.</summary>
    event Action<string> TokenReceived;

    event Action<PushMessage> MessageReceived;

    Task Subscribe(string topic);

    Task Unsubscribe(string topic);
}

public sealed record PushMessage(string From, string MessageType);

/// <summary>Desktops have no such service.</summary>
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
