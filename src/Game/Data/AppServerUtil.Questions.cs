using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Calls that the player waits for: taps are blocked until the answer was processed, or can no longer come.</content>
public sealed partial class AppServerUtil
{
    private readonly List<Question> _questions = [];

    /// <summary>
    /// Sends a call, unless one of its own request methods has done so, and runs <paramref name="then"/> once with its answer. It doesn't
    /// run when the call fails, which the player is told, or when the asker no longer exists. A call can only be asked once: create a new
    /// one for each press.
    /// </summary>
    public void Ask<T>(Component asker, T call, Action<T> then)
        where T : AppServerTask
    {
        if (!call.IsStateOK && !IsTaskPending(call))
        {
            call.Request();
        }

        _questions.Add(new Question(asker, call, () => then(call)));
        if (call.m_MaskOn)
        {
            AppManager.Instance.PushClickMask(asker);
        }
    }

    /// <summary>Continues when the server has answered the latest request of the player's own data.</summary>
    public void AwaitUserData(Component asker, Action then) => Ask(asker, User.m_LastTask!, _ => then());

    private void HandOutAnswers()
    {
        if (_questions.Count == 0)
        {
            return;
        }

        foreach (var question in _questions.Where(q => q.Call.IsStateOK || !IsTaskPending(q.Call) || !q.Asker.IsAlive()).ToArray())
        {
            // An answer may clear the queue, and with it the following questions.
            if (!_questions.Remove(question))
            {
                continue;
            }

            if (question.Call.m_MaskOn)
            {
                AppManager.Instance.PopClickMask(question.Asker);
            }

            if (question.Call.IsStateOK && question.Asker.IsAlive())
            {
                TakeAnswer(question);
            }
        }
    }

    private static void TakeAnswer(Question question)
    {
        try
        {
            question.Then();
        }
        catch (Exception error)
        {
            Log.Error($"{question.Asker.GetType().Name} failed to handle the answer to {question.Call.m_api}", error);
        }
    }

    private sealed record Question(Component Asker, AppServerTask Call, Action Then);
}
