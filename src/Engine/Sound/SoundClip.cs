namespace Quillmoor.Engine;

/// <summary>A sound as Ogg Vorbis in memory. If it has several takes, the same one is never played twice in a row.</summary>
public sealed class SoundClip
{
    private readonly Take[] _takes;
    private int _last;

    public SoundClip(string name, params byte[][] takes)
    {
        Name = name;
        _takes = Array.ConvertAll(takes, take => new Take(take));
        foreach (var take in _takes)
        {
            using var reader = take.OpenFile();
            Channels = reader.Channels;
            Rate = reader.SampleRate;
            Bars = int.TryParse(reader.Tags.GetTagSingle("BARS"), out var bars) && bars > 0 ? bars : 1;
            Seconds = Math.Max(Seconds, (float)reader.TotalSamples / Rate);
        }
    }

    public string Name { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>Length of the longest take.</summary>
    public float Seconds { get; }

    /// <summary>Number of equal parts of a piece of music; another clip can take over at the end of each.</summary>
    public int Bars { get; } = 1;

    /// <summary>Opens another take.</summary>
    internal TakeReader OpenReader()
    {
        if (_takes.Length > 1)
        {
            _last = (_last + Random.Shared.Next(1, _takes.Length)) % _takes.Length;
        }

        return _takes[_last].Open(this);
    }
}
