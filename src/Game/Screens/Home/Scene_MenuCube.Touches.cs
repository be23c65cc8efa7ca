namespace Quillmoor.Game;

/// <content>What the pointer is doing, and what the home does meanwhile.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>How far a touch must go before it is a swipe, in units.</summary>
    private const float SwipeLength = 0.3f;

    private eMenuDrag m_MenuDrag;
    private bool m_bDragStop;
    private bool m_bDragStart;

    /// <summary>What the pointer is doing.</summary>
    public enum eMenuDrag
    {
        NONE = 0,

        /// <summary>Swipes the cube.</summary>
        EXEC = 1,

        /// <summary>The cube turns by itself.</summary>
        CHANGE = 3,

        /// <summary>Carries a unit's card.</summary>
        OBJECT = 4,
        UNIT_LIST = 5,
        BANNER = 6,
    }

    /// <summary>Nothing else is going on that a tap could disturb.</summary>
    public bool IsClickMode => m_MenuDrag == eMenuDrag.NONE;

    /// <summary>A face or window keeps the cube from being swiped.</summary>
    public void SetDragStop(bool stop)
    {
        m_bDragStop = stop;
        m_bDragStart = false;
    }

    public bool SetBanner(bool on)
    {
        if (m_MenuDrag != (on ? eMenuDrag.NONE : eMenuDrag.BANNER))
        {
            return false;
        }

        m_MenuDrag = on ? eMenuDrag.BANNER : eMenuDrag.NONE;
        return true;
    }

    private void ExecIdle()
    {
        if (IsWindowOpen)
        {
            m_bDragStart = false;
            return;
        }

        if (Queue_Exec() || m_bDragStop || TakeNews())
        {
            return;
        }

        m_Faces[m_CubeMenuIndex].CurrentExec();
        WatchForSwipe();
    }

    private void WatchForSwipe()
    {
        var input = AppManager.Input;
        if (!m_bDragStart)
        {
            m_bDragStart = input.IsStart;
            if (!m_bDragStart && AppPlayerPrefs.TournamentID > 0)
            {
                PopTournamentRegistWindow();
            }
            else if (!m_bDragStart)
            {
                RequestStoreReview.CheckRequest(m_PopupNode);
            }

            return;
        }

        if (!input.IsDrag)
        {
            m_bDragStart = false;
            return;
        }

        var way = input.GetDragMove_UI();
        if (way.Length() <= SwipeLength)
        {
            return;
        }

        m_bDragStart = false;
        if (MathF.Abs(way.X) > MathF.Abs(way.Y))
        {
            input.SetStart();
            BeginDragCube();
        }
    }
}
