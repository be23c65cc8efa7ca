using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The queue of all calls to the server. They run one at a time; input is blocked from the moment a masked call is queued until the last
/// one is answered. Failures are shown to the player in a window or, in the quiet mode of boot and login, stored for the scene. A call that
/// nobody waits for is retried until it is answered.
/// </summary>
[StepOrder(StepOrders.ServerQueue)]
public sealed partial class AppServerUtil : Component
{
    private const float NetworkCheckTimeLow = 300;
    private const float NetworkCheckTimeHigh = 60;

    private Queue<AppServerTask> _taskQueue = new();
    private AppServerTask? _taskExec;
    private int _call;
    private int _lastStatusCode;
    private bool _loginFlag;
    private bool _taskLoadMark = true;
    private bool _popupOff;
    private int _popupError;
    private string _popupErrorCode = "none error";
    private float _networkCheckTime = NetworkCheckTimeLow;
    private float _networkConnectTime;

    /// <summary>Null while the player sees the game.</summary>
    private double? _pausedAt;

    public static string resourceBase => AppConfig.cServerResource + "Public/";

    private static T_USER_DATA User => AppManager.UserData;

    /// <summary>False when the call is already queued.</summary>
    public bool TaskReq(AppServerTask task)
    {
        if (_taskQueue.Contains(task))
        {
            return false;
        }

        if (task.m_MaskOn)
        {
            AppManager.Instance.PushClickMask(this);
            AppManager.Instance.SetTaskLoading(_taskLoadMark);
        }

        _taskQueue.Enqueue(task);
        return true;
    }

    /// <summary>
    /// Whether the player isn't waiting for anything: their calls are answered, and the answers were processed. Calls in the background
    /// don't count, nor does a server that is unreachable for them.
    /// </summary>
    public bool IsTaskEnd() => _lastStatusCode == 0
        && _taskExec is not { m_MaskOn: true }
        && !_taskQueue.Any(task => task.m_MaskOn)
        && !_questions.Exists(question => question.Call.m_MaskOn);

    /// <summary>Whether there are no calls at all, which is the time to check for news in the background.</summary>
    public bool IsIdle => IsTaskEnd() && !IsAway && _renewal is null && _taskExec is null && _taskQueue.Count == 0 && _questions.Count == 0;

    /// <summary>Whether the call is queued or running. One that failed in quiet mode is neither, and never gets an answer.</summary>
    public bool IsTaskPending(AppServerTask? task) =>
        task is not null && (_taskExec == task || _taskQueue.Contains(task) || _putOff.Contains(task));

    public void SetPopupOff(bool enable)
    {
        _popupOff = enable;
        _popupError = 0;
    }

    public bool IsPopupError() => _popupError != 0;

    public string GetPopupErrorCode() => _popupErrorCode;

    /// <summary>The status of the latest call that failed in quiet mode.</summary>
    public int PopupErrorStatus { get; private set; }

    /// <summary>Stores a failure in quiet mode; only the first code is kept.</summary>
    public void PushPopupError(string code)
    {
        if (_popupError == 0)
        {
            _popupErrorCode = code;
        }

        _popupError++;
        TaskClear();
    }

    /// <summary>Called when the game restarts: calls in the background belonged to the old session.</summary>
    public void Reset()
    {
        _lastStatusCode = 0;
        _renewal = null;
        _putOff.Clear();
        _questions.RemoveAll(question => !question.Call.m_MaskOn);
        _taskQueue = new Queue<AppServerTask>(_taskQueue.Where(task => task.m_MaskOn));
        _taskExec = _taskExec is { m_MaskOn: true } ? _taskExec : null;
    }

    public void SetTaskLoadMark(bool value) => _taskLoadMark = value;

    public void SetLoginFlag(bool value) => _loginFlag = value;

    /// <summary>Sets how often the server is told that the player is online.</summary>
    public void NetwarkCheckTimeSpeed(bool hig)
    {
        _networkCheckTime = hig ? NetworkCheckTimeHigh : NetworkCheckTimeLow;
        NetwarkCheckTimeCall(_networkCheckTime);
    }

    /// <summary>Brings forward the next call that tells the server that the player is online.</summary>
    public void NetwarkCheckTimeCall(float time) => _networkConnectTime = Math.Min(_networkConnectTime, time);

    public void TaskClear()
    {
        _taskQueue.Clear();
        _renewal = null;
        _putOff.Clear();
        _taskExec = null;
        _questions.Clear();
        _loginFlag = false;
        User.LastTask_Reset();
        AppManager.Instance.ClrClickMask();
        AppManager.Instance.SetTaskLoading(false);
    }

    public void TaskForceReset()
    {
        TaskClear();
        AppManager.Instance.ReStart();
    }

    public void TaskForceQuit()
    {
        TaskClear();
        AppManager.Quit();
    }

    protected override void OnStep()
    {
        HandOutAnswers();
        if (_taskExec is not null)
        {
            return;
        }

        if (_renewal is not null)
        {
            RenewSession(_renewal);
        }
        else if (_taskQueue.TryDequeue(out var next))
        {
            StartTask(next);
            if (next.m_MaskOn)
            {
                AppManager.Instance.PopClickMask(this);
            }
        }
        else if (IsAway)
        {
            TryAgain();
        }
        else if (_loginFlag)
        {
            KeepAlive();
        }
    }

    protected override void OnPause(bool paused)
    {
        // A computer that sleeps while the window is minimised pauses the game once more.
        var rest = Time.Real - _pausedAt;
        _pausedAt = paused ? Time.Real : null;
        if (rest is null)
        {
            return;
        }

        Log.Info($"スリープ:{rest:0.0}秒");
        if (_loginFlag && IsTaskEnd() && User.m_UserID > 0)
        {
            _renewal ??= User.SignUpCheck();
        }
    }

    private void KeepAlive()
    {
        if (_networkConnectTime <= 0)
        {
            return;
        }

        _networkConnectTime -= Time.Delta;
        if (_networkConnectTime > 0)
        {
            return;
        }

        if (User.m_UserID > 0)
        {
            StartTask(new APP_NET_CHECK_TASK());
        }
        else
        {
            _networkConnectTime = _networkCheckTime;
        }
    }

    private void StartTask(AppServerTask task)
    {
        _taskExec = task;
        _networkConnectTime = _networkCheckTime;
        task.State = AppServerTask.eState.REQ;
        if (task.m_MaskOn)
        {
            AppManager.Instance.PushClickMask(this);
            AppManager.Instance.SetTaskLoading(_taskLoadMark);
        }
        else
        {
            // The call may be retried. With the same ID it gets the same answer, so that the notices in a lost one aren't lost.
            task.CallID ??= ApiRequest.NewId();
        }

        var isThrowing = task.m_RetryCount == 0;
        var call = ++_call;
        Action<RESPONSE_STATUS, string>? completion = isThrowing ? null : (status, data) => Complete(call, status, data);
        Run(CallPostApi(AttemptsOf(task), task.m_api, task.GetParam().ToArray(), task.CallID, completion));
        if (isThrowing)
        {
            TaskNext();
        }
    }

    private void TaskNext()
    {
        if (_taskExec is { m_MaskOn: true })
        {
            AppManager.Instance.PopClickMask(this);
        }

        _taskExec = null;
    }

    private void Complete(int call, RESPONSE_STATUS status, string data)
    {
        // The queue was cleared in the meantime: this answer is obsolete, and doesn't belong to the call that is running now.
        if (_taskExec is not { } task || _call != call)
        {
            return;
        }

        AppManager.Instance.SetTaskLoading(false);
        if (status.statusCode != NoAnswer)
        {
            _missed = 0;
        }
        else if (CanWait(task))
        {
            PutOff(task);
            return;
        }

        if (_renewal is not null && task != _renewal && AppConfigError.IsRefusal(status.statusCode))
        {
            // On its way since before the sleep, it had the ended session.
            _putOff.Enqueue(task);
            TaskNext();
            return;
        }

        // The server did nothing then, and the answer contains the current state.
        var isTooLate = status.statusCode == RESPONSE_STATUS.NotNow && data.Length > 0 && !_popupOff;
        _lastStatusCode = status.statusCode = isTooLate ? 0 : status.statusCode;
        if (status.statusCode == 0 && TryRespond(isTooLate ? new T_USER_DATA_TASK(User, "LoadUser") : task, status, data))
        {
            TaskNext();
            if (isTooLate)
            {
                task.State = AppServerTask.eState.ERROR;
                AppManager.Instance.TellOfChange(status.dispMessage);
            }
        }
        else if (task.IsOptional && (status.statusCode == NoAnswer || AppConfigError.IsRefusal(status.statusCode)))
        {
            Log.Warning($"The server didn't answer {task.m_api}, which the game doesn't need: {status.statusCode}");
            _lastStatusCode = 0;
            task.State = AppServerTask.eState.ERROR;
            TaskNext();
        }
        else if (_popupOff)
        {
            PopupErrorStatus = status.statusCode;
            PushPopupError(AppConfigError.MakeErrorCode("R", status.statusCode));
            _lastStatusCode = 0;
        }
        else
        {
            ShowError(status);
        }
    }

    /// <summary>Data that doesn't fit the call's record makes the answer a failure like any other.</summary>
    private bool TryRespond(AppServerTask task, RESPONSE_STATUS status, string data)
    {
        try
        {
            task.Response(status, data, AppManager.UserData);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"The answer to {task.m_api} can't be handled", error);
            status.statusCode = _lastStatusCode = ApiAnswer.DamagedAnswer;
            return false;
        }
    }

    /// <summary>The queue stays blocked until the window closes, which clears it.</summary>
    private static void ShowError(RESPONSE_STATUS status)
    {
        var code = status.statusCode;
        var action = AppConfigError.ActionOf(code);
        var message = action == AppConfigError.ERR_ACT_REST && code != NoAnswer
            ? M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed") + AppConfigError.MakeErrorCode("R", code)
            : status.dispMessage;
        if (string.IsNullOrEmpty(message))
        {
            message = "unknown" + AppConfigError.MakeErrorCode("K", code);
        }

        var (mode, recovery) = action switch
        {
            AppConfigError.ERR_ACT_MAINTENANCE => (Menu_MessagePopup.eMode.MAINTENANCE, eRecoveryMode.NONE),
            AppConfigError.ERR_ACT_EXIT => (Menu_MessagePopup.eMode.OK_TAP, eRecoveryMode.QUIT),
            _ => (Menu_MessagePopup.eMode.OK_TAP, eRecoveryMode.RESET),
        };
        AppManager.Instance.ErrorMessage(mode, message, recovery);
    }
}
