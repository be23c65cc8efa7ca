using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class DeckCalls(NameCheck names)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("UserDeck", "Name", Name);
        desk.Add("UserDeck", "Change", Change);
    }

    public static T_DECK Slot(Player player, int slot) => slot >= 0 && slot < player.Data.GetDeckSlotNum()
        ? player.Data.GetDeckSlot(slot)
        : throw new Refusal(eRefusal.NOT_NOW, $"there is no deck {slot}");

    /// <summary>An empty name selects the default one.</summary>
    private Answer Name(ApiCall call, Player player)
    {
        var deck = Slot(player, call.Number(AppConfigParam.BTL_DECK));
        var name = call.Typed(AppConfigParam.ID).Trim();
        var verdict = name == "" ? eNameCheck.SUCCESS : names.Check(name);
        if (verdict == eNameCheck.SUCCESS)
        {
            deck.m_Name = name;
        }

        return new Answer { [nameof(T_USER_DATA.m_NGWordCode)] = (int)verdict, [nameof(T_USER_DATA.m_T_DECK)] = player.Data.m_T_DECK };
    }

    private static Answer Change(ApiCall call, Player player)
    {
        var deck = Slot(player, call.Number(AppConfigParam.BTL_DECK));
        var units = call.Numbers(AppConfigParam.ID);
        var chosen = units.Where(id => id != 0).ToList();
        if (units.Length != deck.m_UnitID.Length
            || chosen.Distinct().Count() != chosen.Count
            || !chosen.TrueForAll(id => IsCard(player, id)))
        {
            throw new Refusal(eRefusal.NOT_NOW, "invalid deck");
        }

        deck.m_UnitID = units;
        deck.ArrayToJson();
        return new Answer { [nameof(T_USER_DATA.m_T_DECK)] = player.Data.m_T_DECK };
    }

    private static bool IsCard(Player player, int unitID) =>
        player.Data.IsHaveUnitID(unitID) && M_UNIT_PARAM_DICT.Instance.Find(unitID)?.m_DisposeType == DisposeType.DECK;
}
