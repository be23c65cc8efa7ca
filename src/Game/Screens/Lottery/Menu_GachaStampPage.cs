using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's current stamp card, with units from its rewards behind it.</summary>
public sealed class Menu_GachaStampPage : Component
{
    public Menu_GachaStampCard m_StampCard;

    /// <summary>The place for a single unit, then those for two.</summary>
    public Picture[] m_Picts = [];

    public void Setup(GACHA_DETAIL lottery)
    {
        var card = StampCards.Current(lottery.m_GachaData, lottery.m_GachaStamp);
        m_StampCard.Setup(lottery.m_GachaData, card, lottery.m_GachaStamp.Count);
        var units = card.m_ApplyTypeArray.Zip(card.m_ApplyIDArray)
            .Where(reward => reward.First == eApplyType.UNIT)
            .Select(reward => reward.Second)
            .Distinct()
            .ToArray();
        if (units.Length > 2)
        {
            units = Util.Shuffle(units);
        }

        Show(m_Picts[0], units.Length == 1 ? units[0] : null);
        Show(m_Picts[1], units.Length > 1 ? units[0] : null);
        Show(m_Picts[2], units.Length > 1 ? units[1] : null);
    }

    private static void Show(Picture place, int? unit)
    {
        place.Node.Active = unit is not null;
        place.Sprite = unit is { } id ? AppManager.Resource.LoadUnitPict(id, 0) : null;
    }
}
