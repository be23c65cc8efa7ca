using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// In some chapters of the story, other characters replace the leaders of the player's side. They fight like the units they replace.
/// </summary>
internal static class UnitCostume
{
    private const int StandInKing = 11;

    /// <summary>Id of the unit whose images are shown for a unit.</summary>
    public static int GetUnitCharChange(int unitID, eFieldSide side, int storyChapter) => (side, storyChapter, unitID) switch
    {
        (eFieldSide.FRONT, 4, 1) => StandInKing,
        (eFieldSide.FRONT, >= 7 and <= 10, 3) => 13,
        (eFieldSide.FRONT, >= 7 and <= 10, 5) => 15,
        _ => unitID,
    };

    /// <param name="costume">The result of <see cref="GetUnitCharChange"/> for the unit.</param>
    public static string NameOf(int costume, M_UNIT_PARAM row) =>
        costume == StandInKing && row.m_UnitID != StandInKing ? RecordContext.Localized("バッグナー", row.m_Name_EN) : row.GetName();
}
