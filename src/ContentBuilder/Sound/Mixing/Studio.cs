namespace Quillmoor.ContentBuilder;

/// <summary>Plays a score track by track, sets each to the loudness given in its line, and mixes them in one hall.</summary>
public static class Studio
{
    /// <summary>Loudness of the tune before mastering.</summary>
    public const double TuneLufs = -24;

    private static readonly Room Hall = new(1.9, 5200);

    /// <param name="heard">Called with each single track.</param>
    public static StereoSound Record(Score score, Action<ScoreTrack, StereoSound, Performer>? heard = null)
    {
        var performer = new Performer(score, seed: 7);
        var length = Acoustics.Samples(Performer.Before + performer.Length + score.Tail);
        StereoSound mix = new(length), toHall = new(length);
        var sound = new StereoSound(length);
        ulong seed = 700;
        foreach (var (name, notes) in performer.Notes)
        {
            var track = score.Tracks[name];
            var chair = Orchestra.Chairs[track.Instrument];
            RecordTrack(chair, notes, sound, new Dice(seed++));
            sound.Scale(Acoustics.Gain(TuneLufs + track.Level - Loudness.Whole(sound)));
            heard?.Invoke(track, sound, performer);

            // Balance rather than panning, so that a section keeps its own width.
            var pan = Math.Clamp(chair.Pan + track.Pan, -1, 1);
            sound.Balance(Math.Min(1.25, 1 - 0.75 * pan), Math.Min(1.25, 1 + 0.75 * pan));
            mix.Add(sound, 1 - 0.35 * chair.Far);
            toHall.Add(sound, chair.Far);
        }

        mix.Add(Hall.Answer(toHall), 1);
        if (score.Loops)
        {
            var loop = mix.Fold(Acoustics.Samples(Performer.Before), Acoustics.Samples(performer.Length));
            return Master.Loop(loop, score.Loudness, score.MakeWay);
        }

        var once = Master.Once(mix, score.Loudness, score.MakeWay);
        once.FadeOut(0.8);
        return once;
    }

    private static void RecordTrack(Chair chair, List<Note> notes, StereoSound into, Dice dice)
    {
        into.Clear();
        var placed = notes.Select(n => n with { Start = Math.Max(0, n.Start - (n.Short ? 0.004 : chair.Early)) }).ToArray();
        chair.Player.Play(placed, into, dice);
        into.Filter(chair.Body);
    }
}
