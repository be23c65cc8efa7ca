using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Sits between the game and its server, and can refuse, delay or lose calls.</summary>
internal sealed class UnsteadyServer
{
    private readonly Func<OrderedDictionary<string, string>, ServerAnswer?> _server = AppManager.Server.Rules!;
    private readonly Dictionary<object, (ServerAnswer? Answer, double Arrival)> _late = [];

    public UnsteadyServer() => AppManager.Server.Rules = Answer;

    /// <summary>What happens to the next call, and the delay in seconds.</summary>
    public (eDeedKind Kind, double Seconds) Next { get; set; }

    /// <summary>Raised on an error that returns the player to the title.</summary>
    public event Action? Failed;

    private ServerAnswer? Answer(OrderedDictionary<string, string> parameters)
    {
        if (_late.TryGetValue(parameters, out var late))
        {
            return Engine.Time.Real >= late.Arrival && _late.Remove(parameters) ? late.Answer : null;
        }

        var (kind, seconds) = Next;
        Next = default;
        switch (kind)
        {
            case eDeedKind.Delay:
                _late.Add(parameters, (_server(parameters), Engine.Time.Real + seconds));
                return null;
            case eDeedKind.Refusal:
                return Failure((int)Server.eRefusal.UNVERIFIED);
            case eDeedKind.Loss:
                _server(parameters);
                return Failure(AppServerUtil.NoAnswer);
            default:
                return _server(parameters);
        }
    }

    private ServerAnswer Failure(int status)
    {
        Failed?.Invoke();
        return new ServerAnswer(
            new RESPONSE_STATUS
            {
                statusCode = status,
                dispMessage = M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed"),
                DateTime = "",
                CASH_CTRL_VER = AppServerUtil.gCASH_CTRL_VER,
            },
            "");
    }
}
