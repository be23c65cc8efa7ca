using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A chance battle in which two opponents fight bosses together instead. The row's levels are added to the level of the players' units.
/// </summary>
public sealed class TagMatch
{
    public const int PlayersPerTeam = 2;

    private readonly int _level;

    /// <param name="units">The units of the two players.</param>
    public TagMatch(M_TAG_MATCH_DATA row, IEnumerable<UNIT_INFO> units)
    {
        Row = row;
        _level = GetTagMatchUnitLevel([.. units]);
        Bosses = [.. row.BOSS.Select(boss => (BossInfo)boss.Raised(_level))];
        StartUnits = [.. row.START_UNIT.Select(unit => unit.Raised(_level))];
    }

    public M_TAG_MATCH_DATA Row { get; }

    /// <summary>The kings of their side.</summary>
    public BossInfo[] Bosses { get; }

    /// <summary>Units that are on the field with the bosses from the start.</summary>
    public UnitInfo[] StartUnits { get; }

    public IEnumerable<UnitInfo> Cards => Row.UNIT.Select(unit => unit.Raised(_level));

    public UnitInfo Leader(eMainUnit title) =>
        (title switch { eMainUnit.King => Row.KING, eMainUnit.Healer => Row.HEALER, _ => Row.GUARD }).Raised(_level);

    /// <summary>The first of the computer's two players has all units; the second only fills the side.</summary>
    public eJobTitle[] PostsOf(int seat)
    {
        eJobTitle?[] posts = seat switch
        {
            < PlayersPerTeam => [eJobTitle.KING],
            PlayersPerTeam =>
            [
                Leader(eMainUnit.Healer).LV > 0 ? eJobTitle.HEALER : null,
                Leader(eMainUnit.Guard).LV > 0 ? eJobTitle.GUARD : null,
            ],
            _ => [],
        };
        return [.. posts.OfType<eJobTitle>()];
    }

    private static int GetTagMatchUnitLevel(List<UNIT_INFO> units) => units.Count == 0 ? 0 : units.Sum(unit => unit.Level) / units.Count;
}
