namespace Quillmoor.ContentBuilder;

/// <summary>
/// Finds four voices for each chord of a track, each moving as little as possible. Thirds and sevenths are required; parallel fifths and
/// doubled thirds are penalised.
/// </summary>
public sealed class ChordVoicing(int low)
{
    private const int Voices = 4;

    private readonly int[] _choice = new int[Voices];
    private int[] _last = [low + 2, low + 7, low + 12, low + 16];
    private int[] _best = [];
    private double _least;

    public int[] Next(Chord chord)
    {
        _best = _last;
        _least = double.MaxValue;
        Try(chord, 0);
        return _last = _best;
    }

    private void Try(Chord chord, int voice)
    {
        if (voice == Voices)
        {
            var cost = Cost(chord);
            if (cost < _least)
            {
                _least = cost;
                _best = [.. _choice];
            }

            return;
        }

        for (var pitch = Math.Max(low, _last[voice] - 6); pitch <= Math.Min(low + 24, _last[voice] + 6); pitch++)
        {
            if (chord.Tones.Contains(pitch % 12) && (voice == 0 || pitch - _choice[voice - 1] >= 2))
            {
                _choice[voice] = pitch;
                Try(chord, voice + 1);
            }
        }
    }

    private double Cost(Chord chord)
    {
        var cost = 0.0;
        for (var i = 0; i < Voices; i++)
        {
            cost += Math.Pow(Math.Abs(_choice[i] - _last[i]), 1.3);
            for (var j = i + 1; j < Voices; j++)
            {
                int was = (_last[j] - _last[i]) % 12, now = (_choice[j] - _choice[i]) % 12;
                cost += was == now && now is 0 or 7 && _choice[i] != _last[i] ? 5 : 0;
            }
        }

        foreach (var tone in chord.Tones.Where(t => !_choice.Any(c => c % 12 == t)))
        {
            cost += tone == chord.Root || tone == (chord.Root + 7) % 12 ? 5 : 30;
        }

        cost += _choice.Count(c => c % 12 == chord.Tones[1]) > 1 ? 6 : 0;
        return cost + Math.Abs(_choice[0] - low - 4) * 0.35 + Math.Abs(_choice[3] - low - 17) * 0.35;
    }
}
