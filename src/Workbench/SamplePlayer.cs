/*
 * Builds the user data that a load answers with, so that screens have a player to show. The row
 * from the tables is cloned first, which leaves the tables unchanged, and then profile, rank,
 * capsules and units are overwritten. The deck stays as the row has it, and IsFirst reads it there
 * to decide which units must be owned.
 */
using Newtonsoft.Json.Linq;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>A player who has come some way, for screens that are looked at without a server.</summary>
internal static class SamplePlayer
{
    /// <summary>The answer to "LoadUser": what a new player begins with, and some things more.</summary>
    public static JObject Answer(JObject tables)
    {
        var player = (JObject)tables[nameof(T_USER_DATA)].DeepClone();
        player[nameof(T_USER_DATA.m_UserID)] = 1;
        player["m_T_USER_PROFILE"]["m_UserID"] = 1;
        player["m_T_USER_PROFILE"]["m_DisplayName"] = "Marigold";
        player["m_T_USER_PROFILE"]["m_Language"] = (int)RecordContext.Language;
        player["m_T_ARENA_RANK"] = new JObject { ["m_RankID"] = 2 };
        // Both strings hold JSON arrays of six entries that belong together by position: three
        // filled, three zero.
        player["m_T_CAPSULE"] = new JObject { ["m_RankJson"] = "[1,2,2,0,0,0]", ["m_RewardJson"] = "[50100,50101,50102,0,0,0]" };
        // The place counts all rows in the filter, but only the kept ones in the projection. The
        // kept row at place 6 thus gets level 2, overlap 2 and flag 1.
        player["m_T_UNIT"] = new JArray(M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where((row, place) => row.m_DisposeType != DisposeType.PROGRAM
                && (row.m_ClassID == 1 || place % 3 == 0 || IsFirst(player, row)))
            .Select((row, place) => new JObject
            {
                ["m_UnitID"] = row.m_UnitID,
                ["m_ClassID"] = row.m_ClassID,
                ["m_Level"] = 1 + (place % 5),
                ["m_Overlap"] = place % 4,
                ["m_Flag"] = place % 7 == 6 ? 1 : 0,
            }));
        return player;
    }

    private static bool IsFirst(JObject player, M_UNIT_PARAM row) =>
        player["m_T_DECK"][0]["m_UnitIDJson"].ToString().Contains(row.m_UnitID.ToString(), StringComparison.Ordinal);
}
