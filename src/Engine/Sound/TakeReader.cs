using NVorbis;

namespace Quillmoor.Engine;

/// <summary>Reads a recording from its start, out of its file or out of samples that were kept.</summary>
internal sealed class TakeReader : IDisposable
{
    private readonly VorbisReader? _file;
    private readonly short[] _samples = [];
    private int _read;

    public TakeReader(VorbisReader file) => (_file, Channels, TotalSamples) = (file, file.Channels, file.TotalSamples);

    public TakeReader(short[] samples, int channels) => (_samples, Channels, TotalSamples) = (samples, channels, samples.Length / channels);

    public int Channels { get; }

    public long TotalSamples { get; }

    /// <returns>How much of the buffer was filled.</returns>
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
