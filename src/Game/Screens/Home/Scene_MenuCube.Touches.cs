namespace Quillmoor.Game;

/// <content>What the pointer is doing, and what the home does meanwhile.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>How far a touch must go before it is a swipe, in units.</summary>
    private const float SwipeLength = 0.3f;

    private eMenuDrag _menuDrag;
    private bool _isDragStopped;
    private bool _isDragStarted;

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
    public bool IsClickMode => _menuDrag == eMenuDrag.NONE;

    /// <summary>A face or window keeps the cube from being swiped.</summary>
    public void SetDragStop(bool stop)
    {
        _isDragStopped = stop;
        _isDragStarted = false;
    }

    public bool SetBanner(bool on)
    {
        if (_menuDrag != (on ? eMenuDrag.NONE : eMenuDrag.BANNER))
        {
            return false;
        }

        _menuDrag = on ? eMenuDrag.BANNER : eMenuDrag.NONE;
        return true;
    }

    private void ExecIdle()
    {
        if (IsWindowOpen)
        {
            _isDragStarted = false;
            return;
        }

        if (Queue_Exec() || _isDragStopped || TakeNews())
        {
            return;
        }

        Cube.Faces[Cube.Current].CurrentExec();
        WatchForSwipe();
    }

    private void WatchForSwipe()
    {
        var input = AppManager.Input;
        if (!_isDragStarted)
        {
            _isDragStarted = input.IsStart;
            if (!_isDragStarted && AppPlayerPrefs.TournamentID > 0)
            {
                PopTournamentRegistWindow();
            }
            else if (!_isDragStarted)
            {
                RequestStoreReview.CheckRequest(m_PopupNode);
            }

            return;
        }

        if (!input.IsDrag)
        {
            _isDragStarted = false;
            return;
        }

        var way = input.GetDragMove_UI();
        if (way.Length() <= SwipeLength)
        {
            return;
        }

        _isDragStarted = false;
        if (MathF.Abs(way.X) > MathF.Abs(way.Y))
        {
            input.SetStart();
            BeginSwipe();
        }
    }
}
