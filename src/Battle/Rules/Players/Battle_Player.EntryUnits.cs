using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The cards that the player brings into the battle.</summary>
public sealed partial class Battle_Player
{
    /// <summary>King, healer and guard, then the deck.</summary>
    public readonly List<UNIT_INFO> m_EntryUnitList = [];

    /// <summary>Units that skills summon.</summary>
    public readonly List<UNIT_INFO> m_EntrySubUnitList = [];

    public UNIT_INFO GetEntryUnit(int unitID) => m_EntryUnitList.Find(info => info.ID == unitID);

    public UNIT_INFO GetEntrySubUnit(int unitID) => m_EntrySubUnitList.Find(info => info.ID == unitID);
}
