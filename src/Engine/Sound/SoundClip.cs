using NVorbis;

namespace Quillmoor.Engine;

/// <summary>A sound as an Ogg Vorbis file in memory; decoded while it plays.</summary>
public sealed class SoundClip
{
    private readonly byte[] _file;

    public SoundClip(string name, byte[] file)
    {
        Name = name;
        _file = file;
        using var reader = OpenReader();
        Channels = reader.Channels;
        Rate = reader.SampleRate;
        Samples = reader.TotalSamples;
    }

    public string Name { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>Exact number of samples in a channel: a loop goes from the last one straight to the first.</summary>
    public long Samples { get; }

    public float Seconds => (float)Samples / Rate;

    internal VorbisReader OpenReader() => new(new MemoryStream(_file, writable: false), closeOnDispose: true);
}
