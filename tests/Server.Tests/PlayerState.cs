using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Reads a player's state as sent by the server.</summary>
public static class PlayerState
{
    public static JToken Unit(this JObject state, int id) => state["m_T_UNIT"]!.Single(unit => (int)unit["m_UnitID"]! == id);

    /// <summary>How many of an item the player has.</summary>
    public static int Item(this JObject state, int id) =>
        (int?)state["m_T_ITEM"]!.SingleOrDefault(item => (int)item["m_ItemID"]! == id)?["m_Num"] ?? 0;

    /// <summary>Whether a flag of <see cref="NewsFlag"/> is set.</summary>
    public static bool HasNews(this JObject state, int bit) => ((uint)state["m_T_USER_PROFILE"]!["m_NewsFlag"]! & (1u << bit)) != 0;
}
