using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Brings the units of a played card onto the field.</summary>
public sealed partial class Battle_Player
{
    private readonly List<AddUnitData> m_AddUnitList = [];

    /// <summary>Creates one unit at once. Called inside a tick, or before the first one.</summary>
    public Battle_StageUnit CmdAddStageUnit(
        UNIT_INFO info,
        Vec2 pos,
        bool effect = true,
        bool se = false,
        float hpPer = 1,
        int hopCount = 0,
        bool tapExec = true,
        EXT_CREATE_INFO ext = null)
    {
        var unit = new Battle_StageUnit(Context);
        Context.World.AddObject(unit);
        unit.Setup(this, info, pos, effect, se, hpPer, hopCount, tapExec);
        if (ext != null)
        {
            unit.ExtExec(ext);
        }

        return unit;
    }

    /// <summary>Creates a unit at once, with everybody whom it brings along, and returns it.</summary>
    public Battle_StageUnit CmdPartyAddStageUnit(
        UNIT_INFO info,
        Vec2 pos,
        bool effect = true,
        float hpPer = 1,
        int hopCount = 0,
        bool tapExec = true,
        EXT_CREATE_INFO ext = null)
    {
        Battle_StageUnit master = null;
        foreach (var order in FormationOf(info, pos, effect, hpPer, hopCount, tapExec, ext))
        {
            var unit = Create(order);
            master = order._unitInfo == info ? unit : master;
        }

        CountPlayedUnit(info);
        return master;
    }

    /// <summary>The units of a card appear one in each tick.</summary>
    private void CmdPartyAddStageUnitNew(SyncCommand command)
    {
        if ((GetEntryUnit(command.Int(0)) ?? GetEntrySubUnit(command.Int(0))) is not { } info)
        {
            return;
        }

        if (!Context.DecidesFor(this))
        {
            ReplaySliceDeck_Slot(command.Int(8));
        }

        Context.Show.CardPlayed(this, info);
        m_AddUnitList.AddRange(
            FormationOf(info, command.Pos(1), command.Bool(2), command.Float(4), command.Int(5), command.Bool(6), ExtOf(command)));
        CountPlayedUnit(info);
    }

    private void AddStageUnitFromList()
    {
        var waiting = 0;
        for (var i = 0; i < m_AddUnitList.Count; i++)
        {
            var unit = m_AddUnitList[i];
            if (unit.m_Count > 0)
            {
                unit.m_Count--;
                m_AddUnitList[waiting++] = unit;
            }
            else
            {
                Create(unit);
            }
        }

        m_AddUnitList.RemoveRange(waiting, m_AddUnitList.Count - waiting);
    }

    private List<AddUnitData> FormationOf(
        UNIT_INFO info, Vec2 pos, bool effect, float hpPer, int hopCount, bool tapExec, EXT_CREATE_INFO ext)
    {
        var formation = GetPutPositionInfo(info);
        return
        [
            .. formation.m_Pos.Select((place, i) => new AddUnitData
            {
                m_Count = i,
                _unitInfo = place.m_UnitID == info.ParamCalc.m_UnitID ? formation.m_MasterInfo : formation.m_SubInfo,
                _pos = pos + place.m_Pos,
                _effect_flag = effect,
                _se_flag = i == 0,
                _hp_per = hpPer,
                _hop_count = hopCount,
                _tap_exec_flag = tapExec,
                _ext_create_info = ext
            })
        ];
    }

    private static EXT_CREATE_INFO ExtOf(SyncCommand command) =>
        azSerializer.TryDeserialize<EXT_CREATE_INFO>(command.Text(7), out var ext, LongestRecord) ? ext : null;

    private Battle_StageUnit Create(AddUnitData unit) =>
        CmdAddStageUnit(
            unit._unitInfo,
            unit._pos,
            unit._effect_flag,
            unit._se_flag,
            unit._hp_per,
            unit._hop_count,
            unit._tap_exec_flag,
            unit._ext_create_info);

    private void CountPlayedUnit(UNIT_INFO info)
    {
        if (m_PlayerNo == Context.LocalPlayerNo)
        {
            Context.Info.m_Quest.m_PushFeature[(int)info.ParamCalc.m_Feature]++;
        }
    }
}
