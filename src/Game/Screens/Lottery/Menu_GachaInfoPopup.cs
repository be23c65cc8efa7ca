using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Explains how a type of lottery works, with the lottery's own comment in between.</summary>
public sealed class Menu_GachaInfoPopup : Menu_PopupWindowBase
{
    public Label m_Text_Info;

    public void Setup(M_GACHA lottery)
    {
        var kind = lottery.m_GachaType switch
        {
            M_GACHA.eType.PLAYOUT => "Uchidome",
            M_GACHA.eType.STAMP => "Stamp",
            _ => "PICKUP",
        };
        m_Text_Info.Text = string.Join(
            "\n\n",
            M_MESSAGE_MULTI_DICT.GetText($"mesGacha_{kind}_Description_01"),
            lottery.GetComment(),
            M_MESSAGE_MULTI_DICT.GetText($"mesGacha_{kind}_Description_02"));
    }
}
