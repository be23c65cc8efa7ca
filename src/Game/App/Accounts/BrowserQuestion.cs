using System.Collections;
using System.Collections.Specialized;
using System.Globalization;
using System.Net;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A question answered in the system's browser: the page of an outside service redirects the browser with the answer to a local port. In
/// the meantime a notice in the game can open the page again or cancel, so the wait always ends.
/// </summary>
public sealed class BrowserQuestion : IDisposable
{
    private readonly HttpListener _listener = new();

    /// <summary>The redirect address for the service; it has to be the same in every request.</summary>
    public string ReturnAddress { get; } = string.Create(CultureInfo.InvariantCulture, $"http://127.0.0.1:{Deployment.Current.SignInPort}");

    /// <summary>Null until the player has answered, and after they cancelled.</summary>
    public NameValueCollection? Answer { get; private set; }

    /// <param name="address">The service's page.</param>
    /// <param name="isAnswer">Recognises the real answer by its secret, because any program on this machine can call the port.</param>
    public IEnumerator Ask(string address, Func<NameValueCollection, bool> isAnswer)
    {
        _listener.Prefixes.Add(ReturnAddress + "/");
        try
        {
            _listener.Start();
        }
        catch (HttpListenerException busy)
        {
            Log.Warning($"Can't listen at {ReturnAddress}: {busy.Message}");
            yield break;
        }

        var answer = Listen(isAnswer, WritePage());
        var notice = ShowNotice(() => Util.OpenWeb(address));
        Util.OpenWeb(address);
        yield return Wait.Until(() => answer.IsCompleted || !notice.IsAlive());
        if (notice.IsAlive())
        {
            notice.AnimClose(eResSE.SE_NUM);
        }

        Dispose();
        yield return Wait.Until(() => answer.IsCompleted);
        Answer = answer.Result;
    }

    /// <summary>Ends the wait without an answer.</summary>
    public void Dispose() => _listener.Close();

    private static Menu_MessagePopup ShowNotice(Action openAgain)
    {
        var notice = AppManager.Instance.PopupMessage(
            Menu_MessagePopup.eMode.BUTTON_2, M_MESSAGE_MULTI_DICT.GetText("mesAccount_InBrowser")).Get<Menu_MessagePopup>();
        notice.SetCaptions("btnCom_Cancel", "btnAccount_OpenAgain");
        notice.SetFunc(openAgain, closeAnim: false);
        notice.SetCloseEnable(false);
        return notice;
    }

    /// <summary>The page that the browser shows at the end; it brings the game to the front.</summary>
    private static byte[] WritePage() => Encoding.UTF8.GetBytes($$"""
        <html>
        <head><meta charset="utf-8"><script>window.onload = function () { location.href = "{{AppConfig.APP_CUSTOM_SCHEME}}"; }</script></head>
        <body><h2>{{WebUtility.HtmlEncode(M_MESSAGE_MULTI_DICT.GetText("mesAccount_Return"))}}</h2></body>
        </html>
        """);

    /// <summary>Runs in the background. Other requests, such as the browser's for the page's icon, get a 404.</summary>
    private async Task<NameValueCollection?> Listen(Func<NameValueCollection, bool> isAnswer, byte[] page)
    {
        while (true)
        {
            HttpListenerContext call;
            try
            {
                call = await _listener.GetContextAsync().ConfigureAwait(false);
            }
            catch (Exception closed) when (closed is HttpListenerException or ObjectDisposedException)
            {
                return null;
            }

            var query = call.Request.QueryString;
            var isWanted = call.Request.Url?.AbsolutePath == "/" && isAnswer(query);
            Reply(call.Response, isWanted ? page : null);
            if (isWanted)
            {
                return query;
            }
        }
    }

    private static void Reply(HttpListenerResponse response, byte[]? page)
    {
        try
        {
            response.StatusCode = page is null ? 404 : 200;
            response.ContentType = "text/html; charset=UTF-8";
            response.Close(page ?? [], willBlock: true);
        }
        catch (Exception gone) when (gone is HttpListenerException or IOException)
        {
            Log.Info($"The browser closed the connection early: {gone.Message}");
        }
    }
}
