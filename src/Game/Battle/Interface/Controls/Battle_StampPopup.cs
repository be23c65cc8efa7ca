using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Eight stamps to choose from.</summary>
public sealed class Battle_StampPopup : Menu_PopupWindowBase
{
    private const int Stamps = 8;

    public void ClickChatStamp(int stamp)
    {
        AnimClose(eResSE.SE_CLICK);
        Scene_Battle.Instance.m_Stamps.PushChatStamp(stamp);
    }

    protected override void OnCreate()
    {
        base.OnCreate();

        // The battle goes on behind it, and mustn't get dark.
        Node.Get<Picture>().Enabled = false;
        for (var stamp = 1; stamp <= Stamps; stamp++)
        {
            var button = Node.FindDeep(string.Create(CultureInfo.InvariantCulture, $"chat_stamp_{stamp:D2}"))!;
            button.GetBelow<Sprites_Anim>().SetSprites(AppManager.Resource.LoadStampAnims(stamp));
        }
    }
}
