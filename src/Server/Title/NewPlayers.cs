using System.Security.Cryptography;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Creates new players from the table T_USER_DATA, with every unit that their decks contain.</summary>
/// <param name="knowTheGame">Whether players need neither tutorial nor hints.</param>
public sealed class NewPlayers(GameTables tables, bool knowTheGame = false)
{
    private const int AllHints = ~0;

    private const int DeckSlots = 5;
    private const int DeckLength = 8;

    public Player Create(string name, eLanguage language)
    {
        var player = new Player { Data = tables.NewPlayer(), HasChipsForCopies = true };
        player.Data.m_InquiryID = RandomNumberGenerator.GetString("0123456789", 10);
        player.Data.m_NGWordCode = 0;
        player.Profile.m_DisplayName = name;
        player.Profile.m_Language = (int)language;
        if (player.Profile.m_MainUnitIDJson == "")
        {
            player.Profile.m_MainUnitIDJson = "[1,3,5]";
        }

        if (player.Data.m_T_DECK.Length == 0)
        {
            player.Data.m_T_DECK = FirstDecks();
        }

        if (knowTheGame)
        {
            player.Profile.m_TutorialFlag = (int)eTutorial.END;
            player.Profile.m_OneshotTutorialFlag = AllHints;
        }

        player.Data.MemberJsonToArray();
        player.Data.m_T_UNIT = UnitsOf(player.Data);
        player.LastSeen = AppDateTime.GetNowToString();
        return player;
    }

    /// <summary>Replaces units that were removed from the tables; they would stop the player's client.</summary>
    public void ReplaceLostUnits(Player player)
    {
        var data = player.Data;
        if (data.m_T_UNIT.All(unit => IsKnown(unit.m_UnitID)))
        {
            return;
        }

        var first = Create(player.Profile.m_DisplayName, player.Language).Data;
        var leaders = player.Profile.m_MainUnitID;
        player.Profile.m_MainUnitID = [.. leaders.Select((id, place) => IsKnown(id) ? id : first.GetMainUnitID((eMainUnit)place))];
        player.Profile.m_MainUnitIDJson = JsonHelper.ArryToJson(player.Profile.m_MainUnitID);
        foreach (var deck in data.m_T_DECK)
        {
            var spare = new Queue<int>(first.GetDeckSlot(0).m_UnitID.Where(IsKnown).Except(deck.m_UnitID));
            deck.m_UnitID = [.. deck.m_UnitID.Select(id => id == 0 || IsKnown(id) ? id : spare.TryDequeue(out var other) ? other : 0)];
            deck.ArrayToJson();
        }

        data.m_T_UNIT = [.. data.m_T_UNIT.Where(unit => IsKnown(unit.m_UnitID))];
        data.m_T_UNIT = UnitsOf(data);
    }

    private static bool IsKnown(int unitID) => M_UNIT_PARAM_DICT.Instance.Find(unitID) is not null;

    /// <summary>The units that the state holds, and those that its decks name.</summary>
    public static T_UNIT_DATA[] UnitsOf(T_USER_DATA data)
    {
        var named = data.m_T_USER_PROFILE.m_MainUnitID.Concat(data.m_T_DECK.SelectMany(deck => deck.m_UnitID))
            .Select(M_UNIT_PARAM_DICT.Instance.Find)
            .OfType<M_UNIT_PARAM>()
            .Select(row => new T_UNIT_DATA { m_UnitID = row.m_UnitID, m_ClassID = row.m_ClassID });
        return [.. data.m_T_UNIT.Concat(named).DistinctBy(unit => unit.m_UnitID)];
    }

    /// <summary>Without a table, the first deck consists of the cheapest units.</summary>
    private static T_DECK[] FirstDecks()
    {
        var units = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where(unit => unit.m_DisposeType == DisposeType.DECK)
            .OrderBy(unit => unit.m_Cost)
            .Take(DeckLength)
            .Select(unit => unit.m_UnitID);
        var deck = JsonHelper.ArryToJson(units);
        return [.. Enumerable.Range(0, DeckSlots).Select(slot => new T_DECK { m_DeckID = slot, m_UnitIDJson = deck })];
    }
}
