using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Asks for confirmation before a draw that costs something.</summary>
public static class GachaQuestion
{
    public static void Ask(M_GACHA lottery, int button, Action draw)
    {
        var question = Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.YES_NO, Text(lottery, button));
        question.SetFunc(draw, closeAnim: true);
        var capsules = AppManager.Resource.Scene_Prefab("Gacha_Lot");
        Util.SetParentAndLayer(capsules, question.m_Window);
        capsules.ChildIndex = 0;
    }

    private static string Text(M_GACHA lottery, int button)
    {
        var held = AppManager.UserData.GetHaveItemNum(lottery.m_ConsumeItem);
        var price = lottery.m_ConsumeNumArray[button];
        if (lottery.m_ConsumeItem != ITEM_ID.ENERGY)
        {
            var name = M_ITEM_DICT.Instance.Find(lottery.m_ConsumeItem)?.GetName();
            return M_MESSAGE_MULTI_DICT.GetText("mesGacha_Use_Item", price, held, name, lottery.GetGachaNum(button));
        }

        var label = lottery.GetGachaNum(button) switch
        {
            11 => "mesGacha_Use_Enagy11",
            10 => "mesGacha_Use_Enagy10",
            _ => "mesGacha_Use_Enagy",
        };
        return M_MESSAGE_MULTI_DICT.GetText(label, price, held);
    }
}
