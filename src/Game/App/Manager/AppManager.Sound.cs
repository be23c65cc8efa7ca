namespace Quillmoor.Game;

/// <content>How many of one sound may be heard at once.</content>
public sealed partial class AppManager
{
    private readonly Dictionary<string, int> m_SoundPlayBuff = [];

    /// <summary>False when enough of this clip sound already. Every true must be given back with <see cref="SoundEnd"/>.</summary>
    public bool SoundStart(string name)
    {
        var count = m_SoundPlayBuff.GetValueOrDefault(name);
        if (count > Battle.AppGlobalParam.m_SEMaxCount)
        {
            return false;
        }

        m_SoundPlayBuff[name] = count + 1;
        if (count == 0)
        {
            AddLog(LogType.SE, name);
        }

        return true;
    }

    public void SoundEnd(string name)
    {
        if (m_SoundPlayBuff.TryGetValue(name, out var count) && count > 1)
        {
            m_SoundPlayBuff[name] = count - 1;
        }
        else
        {
            m_SoundPlayBuff.Remove(name);
        }
    }
}
