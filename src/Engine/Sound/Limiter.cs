namespace Quillmoor.Engine;

/// <summary>
/// The last step of the output: where the sum of all sounds would be cut off, it is turned down in time and slowly up again. This needs a
/// look ahead, and so delays everything by a few milliseconds.
/// </summary>
internal sealed class Limiter
{
    /// <summary>The system cuts off its sum as well, so every voice has to be this quiet when it is added.</summary>
    public const float Share = 1 / 64f;

    /// <summary>Frames between which the volume slides: about 3 ms.</summary>
    private const int BlockFrames = 128;

    private const int MostChannels = 8;

    /// <summary>-1 dB, because players' converters can exceed the samples.</summary>
    private const float Ceiling = 0.89f;

    /// <summary>The share of the way back to full volume in each block: most of it in a fifth of a second.</summary>
    private const float Recovery = 0.03f;

    /// <summary>The block that is heard now, and the one that comes after it.</summary>
    private readonly float[] _waiting = new float[2 * BlockFrames * MostChannels];

    private int _frame;
    private float _peak;
    private float _lastPeak;
    private float _gain = 1;
    private float _nextGain = 1;

    public bool IsMuted { get; set; }

    /// <summary>Replaces samples by earlier ones.</summary>
    public void Apply(Span<float> samples, int channels)
    {
        channels = Math.Min(channels, MostChannels);
        for (var i = 0; i <= samples.Length - channels; i += channels)
        {
            var step = _frame % BlockFrames;
            if (step == 0)
            {
                BeginBlock();
            }

            var gain = _gain + ((_nextGain - _gain) * step / BlockFrames);
            for (var channel = 0; channel < channels; channel++)
            {
                ref var sample = ref samples[i + channel];
                ref var waiting = ref _waiting[(_frame * MostChannels) + channel];
                (sample, waiting) = (waiting * gain, sample / Share);
                _peak = Math.Max(_peak, Math.Abs(waiting));
            }

            _frame = (_frame + 1) % (2 * BlockFrames);
        }
    }

    /// <summary>The gain at the end of a block has to suit both this block and the next one, which begins with it.</summary>
    private void BeginBlock()
    {
        var wanted = IsMuted ? 0 : _nextGain + ((1 - _nextGain) * Recovery);
        (_gain, _nextGain) = (_nextGain, Math.Min(wanted, Ceiling / Math.Max(Math.Max(_peak, _lastPeak), Ceiling)));
        (_lastPeak, _peak) = (_peak, 0);
    }
}
