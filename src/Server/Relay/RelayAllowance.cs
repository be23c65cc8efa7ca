using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// How much one client may send. Whoever was held up for a while sends what has waited at once, so ten seconds are in reserve.
/// </summary>
internal sealed class RelayAllowance
{
    private const double SecondsInReserve = 10;

    /// <summary>A battle needs some 30 short messages in a second, and a few long ones.</summary>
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

    /// <summary>What a client may send in all; most of it are records for those who watch.</summary>
    public static RelayAllowance ForLine() => new(bytesPerSecond: 256 * 1024);

    /// <summary>
    /// What a player may say to the others, many times what battles need. The line of somebody who has three of them around, all as loud as
    /// they may be, must hold it: see <see cref="RelayTerms.LongestEvent"/>.
    /// </summary>
    public static RelayAllowance ForSpeech() => new(bytesPerSecond: 24 * 1024);

    /// <summary>False for who floods the relay.</summary>
    /// <param name="now">By any clock, but always the same.</param>
    public bool Take(int length, TimeSpan now)
    {
        var passed = (now - (_last ?? now)).TotalSeconds;
        _last = now;
        _messages = Math.Min(_messages + (passed * MessagesPerSecond), MessagesPerSecond * SecondsInReserve) - 1;
        _bytes = Math.Min(_bytes + (passed * _bytesPerSecond), _bytesPerSecond * SecondsInReserve) - length;
        return _messages >= 0 && _bytes >= 0;
    }
}
