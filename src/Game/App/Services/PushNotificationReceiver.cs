using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Registers this device with the server for push messages. A message only says that there is news, which is then requested.
/// </summary>
public sealed class PushNotificationReceiver : Component
{
    private const float SoonEnough = 1;

    private bool _isInit;

    public static IPushService Service { get; set; } = new NoPushService();

    /// <summary>Subscribes to the topic of the current server environment.</summary>
    public static Task Subscribe() => Task.Run(async () =>
    {
        var topic = TopicOf(AppConfig.cServerType);
        await Service.Subscribe(topic).ConfigureAwait(false);
        Log.Info("Subscribed to " + topic);
    });

    public static Task Unsubscribe(eServerType environment) => Task.Run(() => Service.Unsubscribe(TopicOf(environment)));

    protected override void OnStart()
    {
        Service.TokenReceived += TakeToken;
        Service.MessageReceived += TakeMessage;
        Subscribe();
        _isInit = true;
    }

    protected override void OnDestroy()
    {
        if (_isInit)
        {
            Service.TokenReceived -= TakeToken;
            Service.MessageReceived -= TakeMessage;
        }
    }

    private static string TopicOf(eServerType environment) => $"/topics/{environment}";

    private void TakeToken(string token)
    {
        // The token allows sending messages to this player, so it isn't logged.
        Log.Info("Push messages have a new token.");
        Run(SendToken(token));
    }

    /// <summary>Waits for the login, because a token can arrive before it.</summary>
    private static IEnumerator SendToken(string token)
    {
        yield return Wait.Until(() => AppManager.UserData.m_UserID != 0);
        AppManager.UserData.SendFirebaseTokenID(token);
    }

    private static void TakeMessage(PushMessage message)
    {
        Log.Info("Push message from " + message.From);
        switch (message.MessageType)
        {
            case "deleted_messages":
                Log.Info("Push messages were deleted before delivery.");
                break;
            case "send_error":
                Log.Error("A push message could not be sent.");
                break;
            default:
                AppManager.Server.NetwarkCheckTimeCall(SoonEnough);
                break;
        }
    }
}
