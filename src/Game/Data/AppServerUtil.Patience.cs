using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Calls that nobody waits for, such as a look at what friends did. While the server is away for a moment they are put off, and the player
/// goes on without hearing of it.
/// </content>
public sealed partial class AppServerUtil
{
    /// <summary>Calls in a row that may be put off. Some minutes later the server is lost, and players have to know.</summary>
    private const int MostMissed = 30;

    private readonly Queue<AppServerTask> _putOff = new();
    private float _nextAttempt;
    private int _missed;

    /// <summary>The server didn't answer lately, and something waits for its return.</summary>
    public bool IsAway => _putOff.Count > 0;

    /// <summary>What can be put off doesn't keep the player's own calls waiting for several attempts.</summary>
    private static int AttemptsOf(AppServerTask task) => task.m_MaskOn ? task.m_RetryCount : Math.Min(task.m_RetryCount, 1);

    private bool CanWait(AppServerTask task) => !task.m_MaskOn && !_popupOff && _missed < MostMissed;

    private void PutOff(AppServerTask task)
    {
        _missed++;
        _nextAttempt = Time.Now + (float)NetworkPatience;
        _putOff.Enqueue(task);
        TaskNext();
    }

    private void TryAgain()
    {
        if (Time.Now >= _nextAttempt)
        {
            StartTask(_putOff.Dequeue());
        }
    }
}
