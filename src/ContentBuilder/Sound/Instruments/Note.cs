namespace Quillmoor.ContentBuilder;

/// <summary>One note of a performance: start and length in seconds, pitch in semitones, force from 0 to 1.</summary>
public sealed record Note(double Start, double Length, double Pitch, double Force, bool Short = false, bool Grace = false)
{
    public double End => Start + Length;
}

public interface IInstrument
{
    void Play(IReadOnlyList<Note> notes, StereoSound into, Dice dice);
}
