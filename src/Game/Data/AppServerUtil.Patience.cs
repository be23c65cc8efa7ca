using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// Calls that the player doesn't wait for, such as checking what friends did. While the server is briefly unreachable they are put off
/// without telling the player.
/// </content>
public sealed partial class AppServerUtil
{
    /// <summary>
    /// How many calls in a row may be put off. After that, which takes some minutes, the server counts as lost, and the player is told.
    /// </summary>
    private const int MostMissed = 30;

    private readonly Queue<AppServerTask> _putOff = new();
    private double _nextAttempt;
    private int _missed;

    /// <summary>
    /// The sign-up check after a sleep, until it is answered. Not every server keeps the session of a silent player, so everything else waits
    /// for the new one.
    /// </summary>
    private AppServerTask? _renewal;

    /// <summary>Whether calls were put off, because the server didn't answer or the game slept.</summary>
    public bool IsAway => _putOff.Count > 0;

    /// <summary>Calls that can be put off aren't retried at once, so that they don't delay the player's own.</summary>
    private static int AttemptsOf(AppServerTask task) => task.m_MaskOn ? task.m_RetryCount : Math.Min(task.m_RetryCount, 1);

    private bool CanWait(AppServerTask task) => !task.m_MaskOn && !_popupOff && _missed < MostMissed;

    private void PutOff(AppServerTask task)
    {
        _missed++;
        _nextAttempt = Time.Now + NetworkPatience;
        if (task != _renewal)
        {
            _putOff.Enqueue(task);
        }

        TaskNext();
    }

    private void RenewSession(AppServerTask renewal)
    {
        if (renewal.IsStateOK)
        {
            // Now the player soon wants to know what has happened.
            _renewal = null;
            NetwarkCheckTimeCall(1);
            return;
        }

        // Whoever has tapped something waits for it, too.
        renewal.m_MaskOn = _taskQueue.Any(task => task.m_MaskOn);
        if (renewal.m_MaskOn || Time.Now >= _nextAttempt)
        {
            StartTask(renewal);
        }
    }

    private void TryAgain()
    {
        if (Time.Now >= _nextAttempt)
        {
            StartTask(_putOff.Dequeue());
        }
    }
}
