using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Decides which units the list shows. Each kind has a bit: targets from bit 0, ways of moving from 4, features from 8. A unit must match
/// one of the bits set in each group; a group without any bit matches every unit.
/// </summary>
public static class UnitFilter
{
    public const int FirstFeature = 8;

    private const int FirstMove = 4;
    private const uint Targets = 0xF;
    private const uint Moves = 0xF0;
    private const uint Features = 0xFF00;

    public static bool Passes(uint filter, M_UNIT_PARAM unit) =>
        Agrees(filter, Targets, (int)unit.m_AttackType)
        && Agrees(filter, Moves, FirstMove + (int)unit.m_MoveType)
        && Agrees(filter, Features, FirstFeature + (int)unit.m_Feature);

    private static bool Agrees(uint filter, uint group, int bit) => (filter & group) == 0 || (filter & (1u << bit)) != 0;
}
