using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A call as it goes over the wire. Every attempt has its own one-time key and the same form.</summary>
public sealed class ApiRequest
{
    private readonly string _digestText;
    private readonly KeyValuePair<string, string>[] _form;
    private readonly AppCrypt _crypt;
    private int _keyFrame;

    /// <param name="id">Of a request that may have reached the server before; otherwise none.</param>
    public ApiRequest(
        string api, IEnumerable<KeyValuePair<string, string>> parameters, T_USER_DATA user, AppCrypt crypt, string id = null)
    {
        _crypt = crypt;
        var all = Parameters(api, parameters, user, id);
        _digestText = RequestBody.DigestText(all);
        _form = [new(AppConfigParam.PACKAGE, crypt.EncryptPsw(RequestBody.Write(all)))];
    }

    public static string Address => AppConfig.cServerHost + "quilm_switch.php";

    public static string NewId() => AppCrypt.GetMd5Hash(
        Guid.NewGuid().ToString() + Time.Real.ToString(CultureInfo.InvariantCulture) + Address + "request");

    /// <summary>What the server gets to read: the call's own parameters, which call it is, and whose.</summary>
    public static OrderedDictionary<string, string> Parameters(
        string api, IEnumerable<KeyValuePair<string, string>> parameters, T_USER_DATA user, string id) => new(parameters)
        {
            [AppConfigParam.API_SWITCH] = api,
            [AppConfigParam.VIEWER_ID] = user.m_UserID.ToString(CultureInfo.InvariantCulture),
            [AppConfigParam.SSID] = user.m_SSID,
            [AppConfigParam.REQUEST_CALL] = id ?? NewId(),
            [AppConfigParam.LAST_UPDATE] = Time.Now.ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>Sends one attempt; the key is needed to check its answer.</summary>
    public (WebTransfer Transfer, string OneTimeKey) Send()
    {
        // A connection that breaks at once is tried again so soon that the frames would still share a key.
        _keyFrame = Math.Max(Time.Frame, _keyFrame + AppCrypt.FramesOfKey);
        var key = _crypt.GetOTK(_keyFrame);
        return (Web.PostForm($"{Address}?otk={key}&digest={_crypt.GetDigest(_digestText + key)}", _form), key);
    }
}
