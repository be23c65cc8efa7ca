using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How the units of one card stand around the point where it is played.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Offsets for this player's side of the field.</summary>
    public PutPositionInfo GetPutPositionInfo(UNIT_INFO info) => throw new NotImplementedException();

    /// <summary>The same for a unit that divides.</summary>
    public PutPositionInfo GetPutPositionDivInfo(UNIT_INFO info) => throw new NotImplementedException();
}
