namespace Quillmoor.ContentBuilder;

/// <summary>The loudness of each track of a score in each passage, relative to the tune's usual loudness.</summary>
public sealed class TrackBalance
{
    private const string Tune = "melody";
    private const double Unheard = -60;

    private readonly Score _score;
    private readonly Dictionary<string, double[]> _levels = [];

    public TrackBalance(Score score)
    {
        _score = score;
        Studio.Record(score, (track, sound, performer) => _levels[track.Name] = performer.Passages().Select(p =>
        {
            var from = Acoustics.Samples(p.From);
            return Loudness.Whole(sound.Cut(from, Math.Min(Acoustics.Samples(p.To), sound.Length) - from)) - Studio.TuneLufs;
        }).ToArray());
    }

    /// <summary>A line for each track and a column for each passage.</summary>
    public IEnumerable<string> Table() => _levels.Select(track =>
        $"{track.Key,-8} {string.Join(" ", track.Value.Select(level => level < Unheard + 20 ? "   ." : $"{level,4:0}"))}");

    /// <summary>Passages in which another track is louder than the tune.</summary>
    public IEnumerable<string> Drowned()
    {
        for (var i = 0; i < _score.Form.Count; i++)
        {
            var passage = _score.Form[i];
            var tunes = passage.Parts.Where(p => p.Voice == Tune).Select(p => p.Track).ToHashSet();
            if (tunes.Count == 0)
            {
                continue;
            }

            var tune = tunes.Max(t => _levels[t][i]);
            foreach (var track in passage.Parts.Select(p => p.Track).Distinct().Where(t => !tunes.Contains(t) && _levels[t][i] > tune))
            {
                yield return $"passage {i + 1} ({passage.Section}): {track} drowns the tune by {_levels[track][i] - tune:0.0} LU";
            }
        }
    }
}
