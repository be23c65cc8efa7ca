using System.Globalization;
using System.Text;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>A client that speaks the protocol and stores what a player's client stores.</summary>
/// <param name="door">How the client reaches the server; directly if omitted.</param>
public sealed class ApiClient(string host, KeyTexts keys, HttpMessageHandler? door = null) : IDisposable
{
    private readonly AppCrypt _crypt = new(keys);
    private readonly HttpClient _http = new(
        door ?? new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = delegate { return true; } } })
    {
        BaseAddress = new Uri($"https://{host}/")
    };

    private int _frame;

    public int UserID { get; set; }

    public string Session { get; set; } = "---";

    public HttpClient Http => _http;

    public string ConnectionID { get; set; } = "";

    /// <summary>Creates an account, logs in and loads the player.</summary>
    public async Task<JObject> Register(string name = "Rita")
    {
        Take(await Call("Signup", ("mod", "Regist"), ("cid", ""), ("tp", 1), ("os", 1), ("build", 1), ("id", name)));
        return await Login();
    }

    public async Task<JObject> Login()
    {
        // Like a game that starts, it names no player until the answer does.
        (var id, UserID) = (UserID, 0);
        Take(await Call("Signup", ("mod", "Check"), ("uid", id), ("cid", ConnectionID), ("os", 1), ("build", 1)));
        Take(await Call("Login"));
        return await Call("LoadUser");
    }

    /// <summary>Stores the player's credentials, as clients do.</summary>
    public void Take(JObject answer)
    {
        UserID = answer.Value<int?>("m_UserID") ?? UserID;
        Session = answer.Value<string>("m_SSID") ?? Session;
        ConnectionID = answer.Value<string>("m_ConnectionID") ?? ConnectionID;
    }

    /// <summary>Returns the data of an answer that must not be a refusal.</summary>
    public async Task<JObject> Call(string api, params (string Key, object Value)[] parameters)
    {
        var answer = await Send(Body(api, parameters));
        return answer.Status.statusCode != 0 ? throw new InvalidDataException($"{api} was refused with {answer.Status.statusCode}")
            : answer.Data == "" ? []
            : JObject.Parse(answer.Data);
    }

    public async Task<int> Refusal(string api, params (string Key, object Value)[] parameters) =>
        (await Send(Body(api, parameters))).Status.statusCode;

    /// <summary>What a client is told when it asks whether there is news.</summary>
    public async Task<Menu_ToastData[]> Notices() => (await Send(Body("LoadUser", ("mod", "Check")))).Status.ToastDataList;

    public OrderedDictionary<string, string> Body(string api, params (string Key, object Value)[] parameters)
    {
        var body = new OrderedDictionary<string, string>();
        foreach (var (key, value) in parameters)
        {
            body[key] = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        }

        body[AppConfigParam.API_SWITCH] = api;
        body[AppConfigParam.VIEWER_ID] = UserID.ToString(CultureInfo.InvariantCulture);
        body[AppConfigParam.SSID] = Session;
        body[AppConfigParam.REQUEST_CALL] = AppCrypt.GetMd5Hash(Guid.NewGuid().ToString());
        body[AppConfigParam.LAST_UPDATE] = "1.5";
        return body;
    }

    /// <param name="digest">Replaces the correct digest.</param>
    public async Task<ServerAnswer> Send(OrderedDictionary<string, string> body, string? digest = null)
    {
        var key = _crypt.GetOTK(_frame += AppCrypt.FramesOfKey);
        digest ??= _crypt.GetDigest(RequestBody.DigestText(body) + key);
        return await SendForm(_crypt.EncryptPsw(RequestBody.Write(body)), key, digest);
    }

    public async Task<ServerAnswer> SendForm(string package, string key, string digest)
    {
        var form = new FormUrlEncodedContent([new(AppConfigParam.PACKAGE, package)]);
        using var response = await _http.PostAsync($"quilm_switch.php?otk={key}&digest={digest}", form);
        response.EnsureSuccessStatusCode();
        var bytes = await response.Content.ReadAsByteArrayAsync();
        var text = Encoding.UTF8.GetString(Packing.IsGzip(bytes) ? Packing.Gunzip(bytes) : bytes);
        if (text.Contains(nameof(JSON_OUTPUT.assignOutput)))
        {
            var output = JsonOverlay.Read<JSON_OUTPUT>(text);
            text = output.digest == _crypt.GetDigest(output.assignOutput + key)
                ? _crypt.DecryptJson(output.assignOutput)
                : throw new InvalidDataException("The answer's digest is wrong.");
        }

        return ServerAnswer.Read(text) ?? throw new InvalidDataException(text);
    }

    public void Dispose() => _http.Dispose();
}
