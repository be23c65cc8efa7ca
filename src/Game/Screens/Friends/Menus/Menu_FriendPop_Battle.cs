using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Asks which kind of battle to call friends to.</summary>
public sealed class Menu_FriendPop_Battle : Menu_PopupWindowBase
{
    public Image_Change m_BtnMulti;

    private Action<bool> _okAction;
    private bool _isMultiOffered;

    /// <param name="act">Called with true for two against two.</param>
    /// <param name="isMultiOffered">Whether there are enough friends for two against two.</param>
    public void Open(Action<bool> act, bool isMultiOffered)
    {
        _okAction = act;
        _isMultiOffered = isMultiOffered;
        m_BtnMulti.ChangeIndex(isMultiOffered ? 0 : 1);
    }

    public void Click_BattleSingle() => Choose(isMulti: false);

    public void Click_BattleMulti()
    {
        if (_isMultiOffered)
        {
            Choose(isMulti: true);
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesFriend_Battle_Multi_Few"));
    }

    private void Choose(bool isMulti)
    {
        _okAction(isMulti);
        AnimClose(eResSE.SE_OK);
    }
}
