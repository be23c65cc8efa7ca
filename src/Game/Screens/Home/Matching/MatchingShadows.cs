using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Units passing over the hill as possible opponents. Only their shadows show, so any units will do.</summary>
public sealed class MatchingShadows : Component
{
    /// <summary>One, or two for a team.</summary>
    public Picture[] m_Passing = [];

    /// <summary>Stand at the side without moving.</summary>
    public Picture[] m_Waiting = [];

    public void Setup(bool isTeam)
    {
        m_Passing[1].Node.Active = isTeam;
        if (isTeam)
        {
            m_Passing[0].Node.LocalPosition = m_Passing[0].Node.LocalPosition with { X = -m_Passing[1].Node.LocalPosition.X };
        }

        foreach (var shadow in m_Waiting)
        {
            shadow.Sprite = AnyUnit();
        }
    }

    public void Next()
    {
        foreach (var shadow in m_Passing)
        {
            shadow.Sprite = AnyUnit();
        }
    }

    private static Sprite? AnyUnit()
    {
        var own = AppManager.UserData.m_T_UNIT;
        return own.Length == 0 ? null : AppManager.Resource.LoadUnitPict(own[RecordContext.Chance.Next(own.Length)].m_UnitID, 0);
    }
}
