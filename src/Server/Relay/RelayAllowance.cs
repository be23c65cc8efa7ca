using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Limits how much a client may send. After an interruption clients send everything queued at once, so ten seconds are in reserve.
/// </summary>
internal sealed class RelayAllowance
{
    private const double SecondsInReserve = 10;

    /// <summary>A battle needs some 30 short messages per second, and a few long ones.</summary>
    private const double MessagesPerSecond = 150;

    private readonly double _bytesPerSecond;
    private double _messages = MessagesPerSecond * SecondsInReserve;
    private double _bytes;
    private TimeSpan? _last;

    private RelayAllowance(double bytesPerSecond)
    {
        _bytesPerSecond = bytesPerSecond;
        _bytes = bytesPerSecond * SecondsInReserve;
    }

    /// <summary>The total that a client may send; most of it are records for spectators.</summary>
    public static RelayAllowance ForLine() => new(bytesPerSecond: 256 * 1024);

    /// <summary>
    /// What a player may send to the others, many times what battles need. A connection must be able to receive this from three others at
    /// once: see <see cref="RelayTerms.LongestEvent"/>.
    /// </summary>
    public static RelayAllowance ForSpeech() => new(bytesPerSecond: 24 * 1024);

    /// <summary>False when the client floods the relay.</summary>
    /// <param name="now">By any clock, as long as it is always the same.</param>
    public bool Take(int length, TimeSpan now)
    {
        var passed = (now - (_last ?? now)).TotalSeconds;
        _last = now;
        _messages = Math.Min(_messages + (passed * MessagesPerSecond), MessagesPerSecond * SecondsInReserve) - 1;
        _bytes = Math.Min(_bytes + (passed * _bytesPerSecond), _bytesPerSecond * SecondsInReserve) - length;
        return _messages >= 0 && _bytes >= 0;
    }
}
