using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The player's units and skills on the field.</summary>
public sealed partial class Battle_Player
{
    private const int KingWeight = 10000;

    /// <summary>In the order of creation.</summary>
    public readonly List<Battle_StageUnit> m_BattleUnitList = [];

    /// <inheritdoc cref="m_BattleUnitList"/>
    public readonly List<Battle_StageSkill> m_BattleSkillList = [];

    private readonly Stack<Battle_StageSkill> _spareSkills = [];

    private int _uniqNo;

    /// <summary>Null if there is none; the same applies to the lookups below.</summary>
    public Battle_StageUnit? GetBattleUnitFromUniqNo(int uniqNo)
    {
        foreach (var unit in m_BattleUnitList)
        {
            if (unit.m_UniqNo == uniqNo)
            {
                return unit;
            }
        }

        return null;
    }

    public Battle_StageUnit? GetKing() => m_BattleUnitList.Find(unit => unit.IsKing);

    public Battle_StageUnit? GetKingOrBoss() => m_BattleUnitList.Find(unit => unit.IsKing || unit.IsBoss);

    public bool HasFallingLeader => m_BattleUnitList.Exists(unit => unit.IsFalling && (unit.IsSpecialUnit || unit.IsBoss));

    /// <summary>Puts king, healer and guard at their posts.</summary>
    public void PutMainUnits() => PutMainUnits([eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD], 0);

    /// <param name="posts">The posts to fill.</param>
    /// <param name="shift">Offset to the right, as the player sees it.</param>
    public void PutMainUnits(ReadOnlySpan<eJobTitle> posts, float shift)
    {
        foreach (var title in posts)
        {
            var info = m_EntryUnitList[title switch { eJobTitle.KING => 0, eJobTitle.HEALER => 1, _ => 2 }];
            var side = GetFieldSide();
            var post = Context.GetPost(side, title) + new Vec2(side == eFieldSide.FRONT ? shift : -shift, 0);
            CmdAddStageUnit(info, post);
        }
    }

    /// <summary>Adds a new unit to its player.</summary>
    public void UnitSetup(Battle_StageUnit unit, AddUnitData order)
    {
        var info = order._unitInfo;
        unit.SetUnitInfo(this, info, _uniqNo++, order._tap_exec_flag);
        unit.SetInitPosition(order._pos);
        if (info.IsKing)
        {
            // Opponents walk towards it, and other units can't push it aside.
            unit.m_CurrentUnitParam.m_TowerUnit = 1;
            unit.m_CurrentUnitParam.m_Weight = KingWeight;
        }

        m_BattleUnitList.Add(unit);
        Context.ForgetUnitLists();
    }

    /// <summary>Called when a unit has left the battle.</summary>
    public void RemoveUnit(Battle_StageUnit unit)
    {
        m_BattleUnitList.Remove(unit);
        Context.ForgetUnitLists();
    }

    /// <param name="range">In grid units.</param>
    public Battle_StageSkill CreateSkill(SkillType type, Battle_StageUnit unit, Spot targetPos, float range, bool seFlag)
    {
        if (_spareSkills.TryPop(out var skill))
        {
            skill.Renew();
        }
        else
        {
            skill = new Battle_StageSkill(this);
        }

        skill.MakeSkill(type, unit, targetPos, range, seFlag);
        m_BattleSkillList.Add(skill);
        return skill;
    }

    public void DelStageSkill(Battle_StageSkill skill)
    {
        m_BattleSkillList.Remove(skill);
        skill.Remove();
    }

    internal void KeepForReuse(Battle_StageSkill skill) => _spareSkills.Push(skill);

    /// <summary>All opponents stop targeting the unit.</summary>
    public void ClearTargetUnit(Battle_StageUnit unit) => ClearTargetUnitSub(unit.m_Player.GetOpponentTeam(), unit);

    /// <summary>All units of the team stop targeting the unit.</summary>
    public void ClearTargetUnitSub(Battle_PlayerTeam team, Battle_StageUnit unit)
    {
        foreach (var other in team.GetBattleUnitList())
        {
            other.ClearReferencesTo(unit);
        }
    }

    public void AddInfoUnit(BattleInfoUnit info) => m_BattleInfoPlayer.m_Unit.Add(info);
}
