using System.Globalization;

namespace Quillmoor.Records;

/// <summary>
/// One call to the game server: its parameters, its state, and, in the public fields of the derived class, the answer. Everything else
/// about the call is a property, because the answer is merged into the fields.
/// </summary>
public class AppServerTask
{
    public const int RETRY_COUNT = 3;

    public enum eState
    {
        NONE = 0,
        READY = 1,
        REQ = 2,
        OK = 3,
        ERROR = 4
    }

    private OrderedDictionary<string, string> _param = [];

    public AppServerTask(string api)
    {
        m_api = api;
    }

    public string m_api { get; }

    public eState State { get; set; }

    /// <summary>Blocks input and shows the wait indicator until the call has ended.</summary>
    public bool m_MaskOn { get; set; } = true;

    /// <summary>Number of attempts; 0 sends the call once and ignores the answer.</summary>
    public int m_RetryCount { get; set; } = RETRY_COUNT;

    /// <summary>Whether the game goes on when the server refuses the call, or doesn't know it.</summary>
    public bool IsOptional { get; protected init; }

    /// <summary>Requests with the same id count only once. By default every request gets its own.</summary>
    public string? CallID { get; set; }

    public bool IsStateOK => State == eState.OK;

    public bool IsAsyncEnd => IsStateOK;

    /// <summary>The parameters in the order in which they were first set and are sent.</summary>
    public OrderedDictionary<string, string> GetParam() => _param;

    public void SetParam(string key, string value) => _param[key] = value;

    public void SetParam(string key, long value) => SetParam(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Flags are sent as "1" and "0".</summary>
    public void SetParam(string key, bool value) => SetParam(key, value ? "1" : "0");

    /// <summary>A list of ids, such as "[3,12]"; an empty one is sent as an empty text.</summary>
    public void SetParam(string key, List<int> ids) => SetParam(key, ids.Count == 0 ? "" : JsonHelper.ArryToJson(ids));

    public void ClearParam() => _param = [];

    public void SetStateOK() => State = eState.OK;

    public void SetThrowing()
    {
        m_MaskOn = false;
        m_RetryCount = 0;
    }

    /// <summary>Queues the call; returns false when it is already queued.</summary>
    public bool Request()
    {
        State = eState.READY;
        return RecordContext.SendTask(this);
    }

    /// <summary>Handles the answer: its status block and the text of its data, which is empty when there is none.</summary>
    /// <param name="player">The player who made the call.</param>
    public void Response(RESPONSE_STATUS status, string json, T_USER_DATA player)
    {
        if (status.statusCode != 0)
        {
            RecordContext.LogError(status.dispMessage);
            State = eState.ERROR;
            return;
        }

        ResponseJson(json, player);
        State = eState.OK;
    }

    /// <summary>Handles an answer that may also change the player.</summary>
    public virtual void ResponseJson(string json, T_USER_DATA player) => ResponseJson(json);

    public virtual void ResponseJson(string json)
    {
    }
}
