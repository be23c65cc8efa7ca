namespace Quillmoor.Game;

/// <content>Limits how often the same sound plays at once.</content>
public sealed partial class AppManager
{
    private readonly Dictionary<string, int> _soundPlayCounts = [];

    /// <summary>False when this clip is already playing too often. After true, <see cref="SoundEnd"/> must be called once.</summary>
    public bool SoundStart(string name)
    {
        var count = _soundPlayCounts.GetValueOrDefault(name);
        if (count > Battle.AppGlobalParam.m_SEMaxCount)
        {
            return false;
        }

        _soundPlayCounts[name] = count + 1;
        if (count == 0)
        {
            AddLog(LogType.SE, name);
        }

        return true;
    }

    /// <summary>Equal sounds share their loudness, so that a crowd doesn't drown everything else.</summary>
    public float SoundShare(string name) => 1 / MathF.Sqrt(Math.Max(1, _soundPlayCounts.GetValueOrDefault(name)));

    public void SoundEnd(string name)
    {
        if (_soundPlayCounts.TryGetValue(name, out var count) && count > 1)
        {
            _soundPlayCounts[name] = count - 1;
        }
        else
        {
            _soundPlayCounts.Remove(name);
        }
    }
}
