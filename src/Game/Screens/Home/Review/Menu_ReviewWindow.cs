using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Asks what the player thinks of the game. The question isn't repeated, whatever the answer.</summary>
public sealed class Menu_ReviewWindow : Menu_PopupWindowBase
{
    /// <summary>Opens the game's download page.</summary>
    public void ClickReview()
    {
        Remember();
        Util.OpenWeb(M_MESSAGE_MULTI_DICT.FindUrl("appURL_Android"));
        AnimClose(eResSE.SE_OK);
    }

    public override void ClickClose()
    {
        Remember();
        base.ClickClose();
    }

    private static void Remember()
    {
        AppPlayerPrefs.StoreReviewFlag = true;
        AppPlayerPrefs.SaveData();
    }
}
