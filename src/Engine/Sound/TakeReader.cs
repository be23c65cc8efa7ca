using NVorbis;

namespace Quillmoor.Engine;

/// <summary>Reads a recording from its start, from the file or from cached samples.</summary>
internal sealed class TakeReader : IDisposable
{
    private readonly VorbisReader? _file;
    private readonly short[] _samples = [];
    private int _read;

    public TakeReader(VorbisReader file) => (_file, Channels, TotalSamples) = (file, file.Channels, file.TotalSamples);

    public TakeReader(short[] samples, int channels) => (_samples, Channels, TotalSamples) = (samples, channels, samples.Length / channels);

    public int Channels { get; }

    public long TotalSamples { get; }

    /// <returns>The number of samples read.</returns>
    public int Read(float[] buffer, int count)
    {
        if (_file is not null)
        {
            return _file.ReadSamples(buffer, 0, count);
        }

        count = Math.Min(count, _samples.Length - _read);
        for (var i = 0; i < count; i++)
        {
            buffer[i] = _samples[_read++] / (float)short.MaxValue;
        }

        return count;
    }

    public void Dispose() => _file?.Dispose();
}
