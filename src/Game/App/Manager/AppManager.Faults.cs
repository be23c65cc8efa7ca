using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Returns the player to the start, with a message, when a fault would leave them stuck.</content>
public sealed partial class AppManager
{
    private bool _isGivenUp;

    /// <summary>Tells the player, once per scene, that it can't continue.</summary>
    public void GiveUpScene()
    {
        if (_isGivenUp || _loadScene.Length > 0)
        {
            return;
        }

        _isGivenUp = true;
        ClrClickMask();
        SetTaskLoading(false);
        FadeIn(FADE_DEF_TIME);
        ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesErr_BackToTitle"), eRecoveryMode.RESET);
    }

    private void OnLastingFault(Component component)
    {
        if (component is IHoldsPlayer)
        {
            GiveUpScene();
        }
    }
}
