using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Sends a single call: waits for the network, retries, and applies what every answer changes.</content>
public sealed partial class AppServerUtil
{
    private const double NetworkPatience = 5;

    /// <summary>The status of a call that didn't reach the server, or whose answer was lost.</summary>
    public const int NoAnswer = -1;

    private int _semaphore;

    /// <summary>
    /// Answers calls in this process instead of a server, for developers and tests. Called again in the next frame while it returns null.
    /// </summary>
    public Func<OrderedDictionary<string, string>, ServerAnswer?>? Rules { get; set; }

    /// <summary>Seconds after which an attempt without an answer is aborted.</summary>
    public static double AnswerPatience { get; set; } = 5;

    /// <summary>The data version in the server's first answer.</summary>
    public static int gCASH_CTRL_VER { get; set; }

    /// <summary>The server's version, if it is newer.</summary>
    public static int gCASH_CTRL_SRC { get; set; }

    /// <summary>0 nothing, 1 a newer server, 2 different data, 3 an older server, 99 the player was told.</summary>
    public static int gUpdate_CASH_CTRL { get; set; }

    private IEnumerator CallPostApi(
        int attempts, string api, KeyValuePair<string, string>[] parameters, string? id, Action<RESPONSE_STATUS, string>? completion)
    {
        // A restart logs the player out, perhaps before the call is sent.
        var call = ApiRequest.Parameters(api, parameters, User, id);
        yield return Wait.While(() => _semaphore > 0);
        if (Rules is not null)
        {
            ServerAnswer? answer;
            while ((answer = Rules(call)) is null)
            {
                yield return null;
            }

            var (status, data) = answer;
            Take(status);
            completion?.Invoke(status, data);
            yield break;
        }

        var crypt = new AppCrypt(Deployment.Current.Keys);
        yield return CallApi(new ApiRequest(call, crypt), crypt, attempts, completion);
    }

    /// <param name="attempts">0 for a call that is sent once without waiting for an answer.</param>
    private IEnumerator CallApi(ApiRequest request, AppCrypt crypt, int attempts, Action<RESPONSE_STATUS, string>? completion)
    {
        var isThrowing = attempts == 0;
        _semaphore++;
        while (true)
        {
            yield return WaitForNetwork(showsTrouble: !isThrowing);
            if (!Web.IsReachable(AppConfig.cServerHost))
            {
                GiveUp("N", 3, completion);
                yield break;
            }

            var (transfer, oneTimeKey) = request.Send();
            if (isThrowing)
            {
                _semaphore--;
                yield break;
            }

            var start = Time.Real;
            yield return Wait.Until(() => transfer.IsDone || Time.Real - start > AnswerPatience);
            ServerTrouble.IsStranger = transfer.IsRefused;
            if (transfer.IsSuccess)
            {
                if (ApiAnswer.TryRead(transfer.Body, crypt, oneTimeKey, out var answer))
                {
                    Take(answer.Status);
                }

                _semaphore--;
                completion?.Invoke(answer.Status, answer.Data);
                yield break;
            }

            var timedOut = !transfer.IsDone;
            transfer.Abort();
            Log.Warning($"A call to the server failed: {(timedOut ? "no answer in time" : transfer.Outcome)}");
            if (!timedOut && transfer.NetworkError is null)
            {
                GiveUp("H", transfer.Status, completion);
                yield break;
            }

            attempts--;
            if (attempts == 0)
            {
                GiveUp("N", timedOut ? 101 : 102, completion);
                yield break;
            }

            AppManager.Instance.SetWifiLow(true);
            if (!_popupOff)
            {
                // A remote server that is just restarting needs some seconds.
                yield return Wait.Seconds((float)NetworkPatience);
            }
        }
    }

    /// <summary>Ends when the server is reachable, after a timeout, or at once in quiet mode.</summary>
    private IEnumerator WaitForNetwork(bool showsTrouble)
    {
        yield return Wait.Until(() => Deployment.Arrival.IsCompleted);
        var start = Time.Real;
        while (!Web.IsReachable(AppConfig.cServerHost))
        {
            if (showsTrouble)
            {
                AppManager.Instance.SetWifiLow(true);
            }

            if (_popupOff || Time.Real - start > NetworkPatience)
            {
                yield break;
            }

            yield return Wait.Seconds(0.1f);
        }
    }

    private void GiveUp(string head, int code, Action<RESPONSE_STATUS, string>? completion)
    {
        _semaphore--;
        var message = ServerTrouble.Describe(AppConfigError.MakeErrorCode(head, code));
        completion?.Invoke(new RESPONSE_STATUS { statusCode = NoAnswer, dispMessage = message }, "");
    }

    /// <summary>Applies what every readable answer contains: the server's time, new versions and notices.</summary>
    private static void Take(RESPONSE_STATUS status)
    {
        AppDateTime.SetDateTime(status.DateTime);
        if (gUpdate_CASH_CTRL == 0)
        {
            var version = VersionManager.Compare(status.CASH_CTRL_SUM, status.CASH_CTRL_SRC);
            if (version > 0)
            {
                gCASH_CTRL_SRC = status.CASH_CTRL_SUM;
                gUpdate_CASH_CTRL = 1;
            }
            else if (version < 0)
            {
                // Only a client that starts is told which version is older.
                gUpdate_CASH_CTRL = status.CASH_CTRL_SRC == 0 ? 2 : 3;
            }
            else if (gCASH_CTRL_VER == 0)
            {
                gCASH_CTRL_VER = status.CASH_CTRL_VER;
            }
            else if (status.CASH_CTRL_VER != 0 && status.CASH_CTRL_VER != gCASH_CTRL_VER)
            {
                gUpdate_CASH_CTRL = 2;
            }
        }

        var isNews = false;
        foreach (var notice in status.ToastDataList)
        {
            isNews |= AppPlayerPrefs.AddToastData(notice);
        }

        if (isNews)
        {
            AppPlayerPrefs.SaveData();
        }
    }
}
