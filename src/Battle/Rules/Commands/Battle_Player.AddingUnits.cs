using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Puts the units of a played card onto the field.</summary>
public sealed partial class Battle_Player
{
    private readonly List<AddUnitData> _addUnitList = [];

    public Battle_StageUnit CmdAddStageUnit(UNIT_INFO info, Vec2 pos, float hpPer = 1) =>
        CmdAddStageUnit(new AddUnitData(info, pos) { _hp_per = hpPer });

    /// <summary>Creates one unit immediately. Called inside a tick, or before the first one.</summary>
    public Battle_StageUnit CmdAddStageUnit(AddUnitData order)
    {
        var unit = new Battle_StageUnit(Context);
        Context.World.AddObject(unit);
        unit.Setup(this, order);
        if (order._ext_create_info != null)
        {
            unit.ExtExec(order._ext_create_info);
        }

        return unit;
    }

    /// <summary>
    /// Creates a card's unit immediately, together with those it brings along, and returns it; null if the formation has no place for it.
    /// </summary>
    public Battle_StageUnit? CmdPartyAddStageUnit(AddUnitData card)
    {
        Battle_StageUnit? master = null;
        foreach (var order in FormationOf(card))
        {
            var unit = CmdAddStageUnit(order);
            master = order._unitInfo == card._unitInfo ? unit : master;
        }

        CountPlayedUnit(card._unitInfo);
        return master;
    }

    /// <summary>The units of a card appear one per tick.</summary>
    private void CmdPartyAddStageUnitNew(SyncCommand command)
    {
        var (unitID, slot) = (command.Int(0), command.Int(8));
        if ((TakeCard(slot, unitID) ?? FindKnownUnit(unitID)) is not { } info)
        {
            return;
        }

        if (!Context.DecidesFor(this))
        {
            ReplaySliceDeckSlot(slot);
        }

        Context.Show.CardPlayed(this, info);
        _addUnitList.AddRange(FormationOf(ReadOrder(info, command)));
        CountPlayedUnit(info);
    }

    private void AddStageUnitFromList()
    {
        if (_playerTeam.IsBeaten)
        {
            return;
        }

        var waiting = 0;
        for (var i = 0; i < _addUnitList.Count; i++)
        {
            var unit = _addUnitList[i];
            if (unit.m_Count > 0)
            {
                unit.m_Count--;
                _addUnitList[waiting++] = unit;
            }
            else
            {
                CmdAddStageUnit(unit);
            }
        }

        _addUnitList.RemoveRange(waiting, _addUnitList.Count - waiting);
    }

    private List<AddUnitData> FormationOf(AddUnitData card)
    {
        var formation = GetPutPositionInfo(card._unitInfo);
        return
        [
            .. formation.m_Pos.Select((place, i) => card with
            {
                m_Count = i,
                _unitInfo = place.m_UnitID == card._unitInfo.ParamCalc.m_UnitID ? formation.m_MasterInfo : formation.m_SubInfo,
                _pos = card._pos + place.m_Pos,
                _se_flag = i == 0
            })
        ];
    }

    private static AddUnitData ReadOrder(UNIT_INFO info, SyncCommand command) => new(info, command.Pos(1))
    {
        _warp_flag = !command.Bool(2),
        _hp_per = command.Float(4),
        _hop_count = command.Int(5),
        _tap_exec_flag = command.Bool(6),
        _ext_create_info = azSerializer.TryDeserialize<EXT_CREATE_INFO>(command.Text(7), out var ext, LongestRecord) ? ext : null
    };

    private void CountPlayedUnit(UNIT_INFO info)
    {
        var (counts, feature) = (Context.Info.m_Quest.m_PushFeature, (int)info.ParamCalc.m_Feature);
        if (m_PlayerNo == Context.LocalPlayerNo && (uint)feature < counts.Length)
        {
            counts[feature]++;
        }
    }
}
