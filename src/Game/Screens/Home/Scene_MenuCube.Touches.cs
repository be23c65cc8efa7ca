namespace Quillmoor.Game;

/// <content>Pointer input, and what the home does with it.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Distance, in units, from which a touch is a swipe.</summary>
    private const float SwipeLength = 0.3f;

    private eMenuDrag _menuDrag;
    private bool _isDragStopped;
    private bool _isDragStarted;

    /// <summary>What the pointer is doing.</summary>
    public enum eMenuDrag
    {
        NONE = 0,

        /// <summary>Swiping the cube.</summary>
        EXEC = 1,

        /// <summary>The cube is turning by itself.</summary>
        CHANGE = 3,

        /// <summary>Dragging a unit's card.</summary>
        OBJECT = 4,
        UNIT_LIST = 5,
        BANNER = 6,
    }

    /// <summary>Whether taps are accepted, because nothing else is going on.</summary>
    public bool IsClickMode => _menuDrag == eMenuDrag.NONE;

    /// <summary>Lets a face or window prevent swipes of the cube.</summary>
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

        if (Queue_Exec())
        {
            return;
        }

        FlayIcon();
        if (_isDragStopped || TakeNews())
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
