namespace Quillmoor.Game;

/// <summary>Asks which battle the player wants to call for.</summary>
public sealed class Menu_FriendPop_Battle : Menu_PopupWindowBase
{
    public Image_Change m_BtnMulti;

    private Action<bool> m_OkAct;

    /// <param name="act">Is told whether it is two against two.</param>
    /// <param name="isMultiOffered">There are friends enough.</param>
    public void Open(Action<bool> act, bool isMultiOffered)
    {
        m_OkAct = act;
        m_BtnMulti.SetOpen(isMultiOffered);
    }

    public void Click_BattleSingle() => Choose(isMulti: false);

    public void Click_BattleMulti() => Choose(isMulti: true);

    private void Choose(bool isMulti)
    {
        m_OkAct(isMulti);
        AnimClose(eResSE.SE_OK);
    }
}
