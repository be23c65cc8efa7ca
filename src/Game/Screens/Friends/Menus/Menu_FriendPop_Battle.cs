using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Asks which kind of battle to call friends to.</summary>
public sealed class Menu_FriendPop_Battle : Menu_PopupWindowBase
{
    /// <summary>The buttons without the choice of two against two, and with it.</summary>
    public Node[] m_TypeNode = [];

    private Action<bool> _okAction;

    /// <param name="act">Called with true for two against two.</param>
    /// <param name="isMultiOffered">Whether there are enough friends for two against two.</param>
    public void Open(Action<bool> act, bool isMultiOffered)
    {
        _okAction = act;
        m_TypeNode[0].Active = !isMultiOffered;
        m_TypeNode[1].Active = isMultiOffered;
    }

    public void Click_BattleSingle() => Choose(isMulti: false);

    public void Click_BattleMulti() => Choose(isMulti: true);

    private void Choose(bool isMulti)
    {
        _okAction(isMulti);
        AnimClose(eResSE.SE_OK);
    }
}
