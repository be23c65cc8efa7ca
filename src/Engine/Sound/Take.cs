using NVorbis;

namespace Quillmoor.Engine;

/// <summary>
/// One recording of a clip. Short ones keep their samples after the first playback: opening a file is much more expensive than reading on,
/// and a battle starts many sounds per second.
/// </summary>
internal sealed class Take(byte[] file)
{
    /// <summary>In seconds; covers everything but music.</summary>
    private const int LongestKept = 5;

    private short[]? _samples;

    public VorbisReader OpenFile() => new(new MemoryStream(file, writable: false), closeOnDispose: true);

    /// <summary>Returns a reader with an exact sample count, so that loops are seamless.</summary>
    public TakeReader Open(SoundClip clip)
    {
        if (_samples is null)
        {
            var reader = OpenFile();
            if (reader.TotalSamples > LongestKept * clip.Rate)
            {
                return new TakeReader(reader);
            }

            using (reader)
            {
                _samples = ReadAll(reader);
            }
        }

        return new TakeReader(_samples, clip.Channels);
    }

    private static short[] ReadAll(VorbisReader reader)
    {
        var samples = new float[reader.TotalSamples * reader.Channels];
        var read = 0;
        while (read < samples.Length && reader.ReadSamples(samples, read, samples.Length - read) is > 0 and var more)
        {
            read += more;
        }

        // Samples missing from a damaged file stay silent.
        return Array.ConvertAll(samples, sample => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
