namespace Quillmoor.Game;

/// <content>How many of one sound may be heard at once.</content>
public sealed partial class AppManager
{
    private readonly Dictionary<string, int> _soundPlayCounts = [];

    /// <summary>False when enough of this clip sound already. Every true must be given back with <see cref="SoundEnd"/>.</summary>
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
