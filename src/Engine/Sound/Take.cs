using NVorbis;

namespace Quillmoor.Engine;

/// <summary>
/// One recording of a clip. A short one keeps its samples once it was heard: to begin with a file costs much more than to read on in it, and
/// a battle begins many a second.
/// </summary>
internal sealed class Take(byte[] file)
{
    /// <summary>In seconds: all but music.</summary>
    private const int LongestKept = 5;

    private short[]? _samples;

    /// <summary>The file itself, read from its start.</summary>
    public VorbisReader OpenFile() => new(new MemoryStream(file, writable: false), closeOnDispose: true);

    /// <summary>Its count of samples is exact: a loop's last one is followed by its first.</summary>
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

        // What a broken file lacks is silence.
        return Array.ConvertAll(samples, sample => (short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
    }
}
