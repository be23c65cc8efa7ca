namespace Quillmoor.Engine;

/// <summary>Decodes a clip during playback: repeats it if it loops, and can switch to another clip at a bar line.</summary>
public sealed class ClipReader(SoundClip clip, bool loops) : IDisposable
{
    private SoundClip _clip = clip;
    private SoundClip? _next;
    private TakeReader _reader = clip.OpenReader();
    private long _read;
    private bool _brokenOff;

    public bool Loops { get; set; } = loops;

    public bool IsAtEnd => _brokenOff || (!Loops && _next is null && _read == _reader.TotalSamples);

    private long SamplesToBarLine
    {
        get
        {
            long samples = _reader.TotalSamples, bars = _clip.Bars, line = ((_read * bars) + samples - 1) / samples;
            return (line * samples / bars) - _read;
        }
    }

    /// <summary>Switches to another clip at the end of the current bar.</summary>
    public void TakeOver(SoundClip next) => _next = next;

    /// <returns>The number of samples read.</returns>
    public int Read(float[] buffer)
    {
        if (_next is { } next && SamplesToBarLine == 0)
        {
            _next = null;
            Begin(next);
        }
        else if (Loops && _read == _reader.TotalSamples)
        {
            Begin(_clip);
        }

        var channels = _reader.Channels;
        var left = _next is null ? _reader.TotalSamples - _read : SamplesToBarLine;
        var count = _reader.Read(buffer, (int)Math.Min(buffer.Length / channels, left) * channels);
        _read += count / channels;
        _brokenOff = count == 0 && left > 0;
        return count;
    }

    public void Dispose() => _reader.Dispose();

    private void Begin(SoundClip clip)
    {
        // Seeking back to the start is off by part of a block, which clicks: only a new reader starts at the first sample.
        _reader.Dispose();
        _reader = clip.OpenReader();
        _clip = clip;
        _read = 0;
    }
}
