using System.Globalization;

namespace Quillmoor.Records;

/// <summary>
/// One call to the game server: what is asked, how it stands, and, in the public fields of the derived class, what was answered.
/// Everything kept about the call itself is a property, because an answer is laid over the fields.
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

    /// <summary>Blocks input and shows the wait indicator while the call is under way.</summary>
    public bool m_MaskOn { get; set; } = true;

    /// <summary>Number of attempts; 0 sends once and never reads the answer.</summary>
    public int m_RetryCount { get; set; } = RETRY_COUNT;

    /// <summary>What is sent again under the same id counts once. Without one every request gets its own.</summary>
    public string? CallID { get; set; }

    public bool IsStateOK => State == eState.OK;

    public bool IsAsyncEnd => IsStateOK;

    /// <summary>The parameters in the order in which they were first set, which is the order on the wire.</summary>
    public OrderedDictionary<string, string> GetParam() => _param;

    public void SetParam(string key, string value) => _param[key] = value;

    public void SetParam(string key, long value) => SetParam(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>Flags travel as "1" and "0".</summary>
    public void SetParam(string key, bool value) => SetParam(key, value ? "1" : "0");

    /// <summary>A list of ids, such as "[3,12]"; an empty one travels as an empty text.</summary>
    public void SetParam(string key, List<int> ids) => SetParam(key, ids.Count == 0 ? "" : JsonHelper.ArryToJson(ids));

    public void ClearParam() => _param = [];

    public void SetStateOK() => State = eState.OK;

    public void SetThrowing()
    {
        m_MaskOn = false;
        m_RetryCount = 0;
    }

    /// <summary>Queues the call; false when it is already waiting.</summary>
    public bool Request()
    {
        State = eState.READY;
        return RecordContext.SendTask(this);
    }

    /// <summary>Takes the answer: its status block and the text of its data, empty when there is none.</summary>
    /// <param name="player">Whoever asked.</param>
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

    /// <summary>Takes an answer that may change the player, too.</summary>
    public virtual void ResponseJson(string json, T_USER_DATA player) => ResponseJson(json);

    public virtual void ResponseJson(string json)
    {
    }
}
