using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A battle without decks or opponents, in which developers place units on the field.</summary>
public static class SandboxPlan
{
    private const int King = 1;
    private const int Queen = 11;

    /// <summary>Where the queen leads both sides, as she leads the player's in the story's fourth chapter.</summary>
    private const int FieldOfQueen = 4;

    /// <summary>Null unless developers have enabled this for practice battles.</summary>
    public static BattlePlan? ForPractice(ChosenBattle battle) =>
        AppManager.Instance.isUnitDebugMode && battle is { m_WatchingMode: false, Room.m_BattleType: eBattleType.PRACTICE }
            ? Make(battle.Room.m_GameStage)
            : null;

    public static BattlePlan Make(int stage) => new()
    {
        Settings = new BattleSettings { UnitDebugMode = true },
        StageID = stage,
        StoryChapter = stage == FieldOfQueen ? 4 : 0,
        Seats = [Seat("FRONT", eGameMode.HUMAN), Seat("BACK", eGameMode.CPU)],
    };

    /// <summary>The leader on that field. The queen fights like the king, and has no row of her own.</summary>
    public static UNIT_INFO MakeKing(int stage)
    {
        var info = Unit(King)!;
        if (stage == FieldOfQueen)
        {
            var row = M_UNIT_PARAM_DICT.Instance.Get(King).Clone();
            row.m_UnitID = info.m_UnitData.m_UnitID = Queen;
            info.SetDataParam(info.m_UnitData, row);
        }

        return info;
    }

    /// <summary>Null when such a unit can't exist.</summary>
    /// <param name="unitClass">At least the class in the unit's row is used.</param>
    public static UNIT_INFO? Unit(int id, int unitClass = 1, int level = 1, int skill = 1)
    {
        if (!M_UNIT_PARAM_DICT.Instance.IsID(id))
        {
            return null;
        }

        unitClass = Math.Max(unitClass, M_UNIT_PARAM_DICT.Instance.Get(id).m_ClassID);
        var info = new UNIT_INFO
        {
            m_UnitData = new T_UNIT_DATA
            {
                m_UnitID = id, m_ClassID = unitClass, m_Level = Math.Max(level, 1), m_Skill = Math.Max(skill, 1),
            },
        };
        return info.TakeParamFromTables() ? info : null;
    }

    /// <summary>The sandbox itself posts the kings.</summary>
    private static BattleSeat Seat(string name, eGameMode type) => new() { Name = name, Type = type, Posts = [], Units = [Unit(King)!] };
}
