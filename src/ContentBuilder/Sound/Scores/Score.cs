namespace Quillmoor.ContentBuilder;

/// <summary>What a score file says, before anyone plays it. Times are in quarter notes from the start of the section.</summary>
public sealed class Score
{
    public double Tempo { get; set; } = 100;

    /// <summary>Quarter notes in a bar.</summary>
    public double Bar { get; set; } = 4;

    /// <summary>How far a phrase of four bars leans on and holds back, as a part of the tempo.</summary>
    public double Rubato { get; set; }

    /// <summary>How loosely the players keep together; 1 is usual.</summary>
    public double Loose { get; set; } = 1;

    public double Loudness { get; set; } = -18;

    /// <summary>Seconds for the last notes to ring.</summary>
    public double Tail { get; set; } = 3;

    /// <summary>Decibels by which the music steps back where blows and spells are told apart.</summary>
    public double MakeWay { get; set; }

    public bool Loops { get; set; }

    /// <summary>Where the finished piece belongs among the content.</summary>
    public string Folder { get; set; } = "sound";

    /// <summary>The seven tones of the key, 0 for C.</summary>
    public int[] Scale { get; set; } = [];

    public Dictionary<string, ScoreTrack> Tracks { get; } = [];

    /// <summary>By name, the steps of each bar in turn.</summary>
    public Dictionary<string, string[][]> Figures { get; } = [];

    public Dictionary<string, List<DrumLine>> Beats { get; } = [];

    public Dictionary<string, ScoreSection> Sections { get; } = [];

    /// <summary>Which section comes when, and who plays what in it.</summary>
    public List<ScorePassage> Form { get; } = [];

    public int Bars => Form.Sum(p => Sections[p.Section].Bars);
}

/// <param name="Level">Loudness against the tune in LU.</param>
/// <param name="Low">Lowest note that figures and chords may use.</param>
public sealed record ScoreTrack(string Name, string Instrument, double Level, int Low, double Pan);

public sealed record ScoreSection(int Bars, List<Chord> Chords, Dictionary<string, List<WrittenNote>> Voices);

public sealed record ScorePassage(string Section, List<ScorePart> Parts);

/// <param name="Voice">A voice of the section, a figure, a beat, or "pad" for led chords.</param>
/// <param name="From">Force at the start of the section.</param>
public sealed record ScorePart(string Track, string Voice, int Octave, double From, double To);

public sealed record WrittenNote(double At, double Length, double Pitch, bool Short, bool Accent, bool Grace);

/// <param name="Tones">0 for C, the root first.</param>
public sealed record Chord(double At, double Length, int Root, int Bass, int[] Tones);

/// <param name="Bars">One digit of force for each step, for each bar in turn.</param>
public sealed record DrumLine(string Stroke, string[] Bars);
