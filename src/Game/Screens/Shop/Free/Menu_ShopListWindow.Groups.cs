using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Further pages over the shelves, and the way back.</content>
public sealed partial class Menu_ShopListWindow
{
    /// <summary>Shown on all pages except the shelves.</summary>
    public Node m_BtnBack;

    private readonly Stack<Group> _stackGroup = [];
    private Group? _currentGroup;

    private CanvasGroupChange Change => Node.GetOrAdd<CanvasGroupChange>();

    /// <summary>Fades to a page of this window.</summary>
    public void PushGroup(Group page)
    {
        _currentGroup ??= m_Shelves.Node.GetOrAdd<Group>();
        _stackGroup.Push(_currentGroup);
        Turn(page);
    }

    /// <summary>Fades back to the page before.</summary>
    public void PopGroup()
    {
        if (_stackGroup.TryPop(out var page))
        {
            Turn(page);
        }
    }

    public void ClickBack()
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        PopGroup();
    }

    public override bool AndroidBack()
    {
        if (Change.IsExec() || IsMaskBlock())
        {
            return false;
        }

        if (_stackGroup.Count == 0)
        {
            return base.AndroidBack();
        }

        ClickBack();
        return true;
    }

    private void Turn(Group page)
    {
        Change.ChangeStart(_currentGroup, page);
        _currentGroup = page;
        m_BtnBack.Active = _stackGroup.Count > 0;
    }
}
