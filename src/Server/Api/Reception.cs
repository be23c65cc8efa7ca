using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Answers every call, whatever happens: refused and failed ones get a status that the client can show to the player.</summary>
public sealed class Reception(GameTables tables, CallDesk desk, ILogger log)
{
    /// <param name="read">Reads the call. An invalid one is refused like any other.</param>
    public async Task<(ServerAnswer Answer, bool IsPublic)> Answer(Func<Task<ApiCall>> read)
    {
        var date = 0;
        var (status, reply) = await Decide(async () =>
        {
            var call = await read();
            date = call.NumberOr(AppConfigParam.BUNDLE_ID, 0) > VersionManager.FirstRevision ? VersionManager.Date : 0;
            return call;
        });
        status.CASH_CTRL_SRC = date;
        status.DateTime = AppDateTime.GetNowToString();
        status.CASH_CTRL_VER = tables.Revision;
        status.ToastDataList = reply.Notices;
        return (new ServerAnswer(status, reply.Data), reply.IsPublic);
    }

    private async Task<(RESPONSE_STATUS Status, Reply Reply)> Decide(Func<Task<ApiCall>> read)
    {
        ApiCall? call = null;
        try
        {
            call = await read();
            return await AnswerOrTellState(call);
        }
        catch (Refusal refusal)
        {
            log.LogWarning("{Call} was refused: {Reason}", call, refusal.Message);
            return (Status(refusal.Reason, call), Reply.Empty);
        }
        catch (FullDiskException error)
        {
            log.LogError("{Call} failed. {Reason}", call, error.Message);
            return (Status(eRefusal.FULL_DISK, call), Reply.Empty);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            log.LogError(error, "{Call} failed", call);
            return (Status(eRefusal.FAILED, call), Reply.Empty);
        }
    }

    /// <summary>A call that was refused because something has just changed gets the player's current state.</summary>
    private async Task<(RESPONSE_STATUS Status, Reply Reply)> AnswerOrTellState(ApiCall call)
    {
        try
        {
            return (new RESPONSE_STATUS(), await desk.Answer(call));
        }
        catch (Refusal late) when (late.Reason == eRefusal.NOT_NOW)
        {
            log.LogWarning("{Call} came too late: {Reason}", call, late.Message);
            return (Status(late.Reason, call), await desk.TellState(call));
        }
    }

    private RESPONSE_STATUS Status(eRefusal reason, ApiCall? call) => new()
    {
        statusCode = (int)reason,
        dispMessage = tables.RefusalText(reason, call is null ? eLanguage.JP : desk.LanguageOf(call))
    };
}
