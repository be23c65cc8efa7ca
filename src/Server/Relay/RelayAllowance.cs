namespace Quillmoor.Server;

/// <summary>How much one client may send. A battle needs some 30 short messages in a second, and a few long ones.</summary>
internal sealed class RelayAllowance(TimeProvider time)
{
    private const double MessagesPerSecond = 150;
    private const double BytesPerSecond = 256 * 1024;

    /// <summary>After a pause everything comes at once.</summary>
    private const double SecondsInReserve = 10;

    private double _messages = MessagesPerSecond * SecondsInReserve;
    private double _bytes = BytesPerSecond * SecondsInReserve;
    private long _last = time.GetTimestamp();

    /// <summary>False for who floods the relay.</summary>
    public bool Take(int length)
    {
        var now = time.GetTimestamp();
        var passed = time.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        _messages = Math.Min(_messages + (passed * MessagesPerSecond), MessagesPerSecond * SecondsInReserve) - 1;
        _bytes = Math.Min(_bytes + (passed * BytesPerSecond), BytesPerSecond * SecondsInReserve) - length;
        return _messages >= 0 && _bytes >= 0;
    }
}
