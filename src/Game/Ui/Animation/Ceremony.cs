using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A sequence that the player watches: a tap anywhere speeds it up, or continues it where it waits.</summary>
public abstract class Ceremony : Component
{
    private bool _isTapped;

    public void ClickTap() => _isTapped = true;

    /// <summary>Waits for a new tap.</summary>
    protected IEnumerator UntilTap()
    {
        _isTapped = false;
        yield return Wait.Until(() => _isTapped);
    }

    /// <summary>Waits for something that a tap speeds up.</summary>
    protected IEnumerator Until(Func<bool> isDone, Action hurry)
    {
        _isTapped = false;
        while (!isDone())
        {
            if (_isTapped)
            {
                _isTapped = false;
                hurry();
            }

            yield return null;
        }
    }
}
