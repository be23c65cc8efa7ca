using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>A player who has come some way, with everything that fills the game's lists. Whoever opens a new list adds rows for it here.</summary>
internal sealed class SampleAccount(Database database, GameTables tables)
{
    private readonly PlayerStore _players = new(database);

    /// <summary>Makes the account; the server's rules take it over as it is.</summary>
    public Player Create(eLanguage language)
    {
        var player = new NewPlayers(tables).Create("Marigold", language);
        GiveUnits(player);
        Server.Arena.SetRank(player, 2);
        (player.Data.m_T_CAPSULE.m_RankJson, player.Data.m_T_CAPSULE.m_RewardJson) = ("[1,2,2,0,0,0]", "[50100,50101,50102,0,0,0]");
        PlayerStore.TieToDevice(player);
        return _players.Add(player);
    }

    private static void GiveUnits(Player player)
    {
        var first = player.Data.m_T_UNIT.Select(unit => unit.m_UnitID).ToHashSet();
        player.Data.m_T_UNIT =
        [
            .. M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
                .Where((row, place) => row.m_DisposeType != DisposeType.PROGRAM
                    && (row.m_ClassID == 1 || place % 3 == 0 || first.Contains(row.m_UnitID)))
                .Select((row, place) => new T_UNIT_DATA
                {
                    m_UnitID = row.m_UnitID,
                    m_ClassID = row.m_ClassID,
                    m_Level = 1 + (place % 5),
                    m_Overlap = place % 4,
                    m_Flag = place % 7 == 6 ? 1u : 0,
                })
        ];
    }
}
