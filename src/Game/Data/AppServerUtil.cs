using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The queue of all calls to the server. One is under way at a time; input is blocked from the moment a masked call is queued until the
/// last one is answered. Failures reach the player in a window, or, in the quiet mode of boot and login, are noted for the scene. A call
/// that nobody waits for is sent again until it is answered.
/// </summary>
[StepOrder(StepOrders.ServerQueue)]
public sealed partial class AppServerUtil : Component
{
    private const float c_NetwarkCheckTime_Low = 300;
    private const float c_NetwarkCheckTime_Hig = 60;

    private readonly Queue<AppServerTask> m_TaskQueue = new();
    private AppServerTask m_TaskExec;
    private int _call;
    private int m_LastStatusCode;
    private bool m_LoginFlag;
    private bool m_TaskLoadMark = true;
    private bool m_PopupOff;
    private int m_PopupError;
    private string m_PopupErrorCode = "none error";
    private float m_NetwarkCheckTime = c_NetwarkCheckTime_Low;
    private float m_NetwarkConnectTime;
    private double m_FloatPauseTime;

    public static string resourceBase => AppConfig.cServerResource + "Public/";

    public static string ImageCashControl => $"?{gCASH_CTRL_VER}";

    private static T_USER_DATA User => AppManager.UserData;

    /// <summary>False when the call is already waiting.</summary>
    public bool TaskReq(AppServerTask task)
    {
        if (m_TaskQueue.Contains(task))
        {
            return false;
        }

        if (task.m_MaskOn)
        {
            AppManager.Instance.PushClickMask(this);
            AppManager.Instance.SetTaskLoading(m_TaskLoadMark);
        }

        m_TaskQueue.Enqueue(task);
        return true;
    }

    /// <summary>No call is waiting or under way, and whoever asked has taken the answer. What was put off doesn't count.</summary>
    public bool IsTaskEnd() =>
        m_TaskQueue.Count == 0 && m_TaskExec is null && m_LastStatusCode == 0 && _questions.TrueForAll(q => _putOff.Contains(q.Call));

    /// <summary>A call is waiting or under way. One that failed in quiet mode is neither, nor ever answered.</summary>
    public bool IsTaskPending(AppServerTask task) =>
        task is not null && (m_TaskExec == task || m_TaskQueue.Contains(task) || _putOff.Contains(task));

    public void SetPopupOff(bool enable)
    {
        m_PopupOff = enable;
        m_PopupError = 0;
    }

    public bool IsPopupError() => m_PopupError != 0;

    public string GetPopupErrorCode() => m_PopupErrorCode;

    /// <summary>The status of the call that failed last in quiet mode.</summary>
    public int PopupErrorStatus { get; private set; }

    /// <summary>Notes a failure of the quiet mode; only the first code is kept.</summary>
    public void PushPopupError(string code)
    {
        if (m_PopupError == 0)
        {
            m_PopupErrorCode = code;
        }

        m_PopupError++;
        TaskClear();
    }

    /// <summary>The game begins over: what was put off belonged to a session that is no more.</summary>
    public void Reset()
    {
        m_LastStatusCode = 0;
        _putOff.Clear();
    }

    public void SetTaskLoadMark(bool value) => m_TaskLoadMark = value;

    public void SetLoginFlag(bool value) => m_LoginFlag = value;

    /// <summary>Chooses how often the server is told that the player is here.</summary>
    public void NetwarkCheckTimeSpeed(bool hig)
    {
        m_NetwarkCheckTime = hig ? c_NetwarkCheckTime_Hig : c_NetwarkCheckTime_Low;
        NetwarkCheckTimeCall(m_NetwarkCheckTime);
    }

    /// <summary>Brings the next sign of life forward.</summary>
    public void NetwarkCheckTimeCall(float time) => m_NetwarkConnectTime = Math.Min(m_NetwarkConnectTime, time);

    public void TaskClear()
    {
        m_TaskQueue.Clear();
        _putOff.Clear();
        m_TaskExec = null;
        _questions.Clear();
        m_LoginFlag = false;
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
        if (m_TaskExec is not null)
        {
            return;
        }

        if (m_TaskQueue.TryDequeue(out var next))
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
        else if (m_LoginFlag)
        {
            KeepAlive();
        }
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            m_FloatPauseTime = Time.Real;
            return;
        }

        Log.Info($"スリープ:{Time.Real - m_FloatPauseTime:0.0}秒");
        if (m_LoginFlag && m_TaskExec is null && User.m_UserID > 0)
        {
            User.SingUp();
        }
    }

    private void KeepAlive()
    {
        if (m_NetwarkConnectTime <= 0)
        {
            return;
        }

        m_NetwarkConnectTime -= Time.Delta;
        if (m_NetwarkConnectTime > 0)
        {
            return;
        }

        if (User.m_UserID > 0)
        {
            StartTask(new APP_NET_CHECK_TASK());
        }
        else
        {
            m_NetwarkConnectTime = m_NetwarkCheckTime;
        }
    }

    private void StartTask(AppServerTask task)
    {
        m_TaskExec = task;
        m_NetwarkConnectTime = m_NetwarkCheckTime;
        task.State = AppServerTask.eState.REQ;
        if (task.m_MaskOn)
        {
            AppManager.Instance.PushClickMask(this);
            AppManager.Instance.SetTaskLoading(m_TaskLoadMark);
        }
        else
        {
            // It may be sent again, and the notices of a lost answer would be lost with it.
            task.CallID ??= ApiRequest.NewId();
        }

        var isThrowing = task.m_RetryCount == 0;
        var call = ++_call;
        Action<RESPONSE_STATUS, string> completion = isThrowing ? null : (status, data) => Complete(call, status, data);
        Run(callPostAPI(AttemptsOf(task), task.m_api, task.GetParam().ToArray(), task.CallID, completion));
        if (isThrowing)
        {
            TaskNext();
        }
    }

    private void TaskNext()
    {
        if (m_TaskExec is { m_MaskOn: true })
        {
            AppManager.Instance.PopClickMask(this);
        }

        m_TaskExec = null;
    }

    private void Complete(int call, RESPONSE_STATUS status, string data)
    {
        // The queue was cleared meanwhile: this answer belongs to nobody, least of all to the call that runs now.
        if (m_TaskExec is not { } task || _call != call)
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

        // Nothing was done then, and the answer tells how things stand.
        var isTooLate = status.statusCode == RESPONSE_STATUS.NotNow && data.Length > 0 && !m_PopupOff;
        m_LastStatusCode = status.statusCode = isTooLate ? 0 : status.statusCode;
        if (status.statusCode == 0 && TryRespond(isTooLate ? new T_USER_DATA_TASK(User, "LoadUser") : task, status, data))
        {
            TaskNext();
            if (isTooLate)
            {
                task.State = AppServerTask.eState.ERROR;
                AppManager.Instance.TellOfChange(status.dispMessage);
            }
        }
        else if (m_PopupOff)
        {
            PopupErrorStatus = status.statusCode;
            PushPopupError(AppConfigError.MakeErrorCode("R", status.statusCode));
            m_LastStatusCode = 0;
        }
        else
        {
            ShowError(status);
        }
    }

    /// <summary>Data that doesn't fit the call's record turn the answer into a failure like any other.</summary>
    private bool TryRespond(AppServerTask task, RESPONSE_STATUS status, string data)
    {
        try
        {
            task.Response(status, data, AppManager.UserData);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"The answer to {task.m_api} can't be taken", error);
            status.statusCode = m_LastStatusCode = ApiAnswer.DamagedAnswer;
            return false;
        }
    }

    /// <summary>The queue stays blocked behind the window, whose end clears it.</summary>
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
