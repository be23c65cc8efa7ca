using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A call as it is sent to the server. Every attempt has a new one-time key and the same form.</summary>
public sealed class ApiRequest
{
    private readonly string _digestText;
    private readonly KeyValuePair<string, string>[] _form;
    private readonly AppCrypt _crypt;
    private int _keyFrame;

    /// <param name="parameters">See <see cref="Parameters"/>.</param>
    public ApiRequest(OrderedDictionary<string, string> parameters, AppCrypt crypt)
    {
        _crypt = crypt;
        _digestText = RequestBody.DigestText(parameters);
        _form = [new(AppConfigParam.PACKAGE, crypt.EncryptPsw(RequestBody.Write(parameters)))];
    }

    public static string Address => AppConfig.cServerHost + "quilm_switch.php";

    public static string NewId() => AppCrypt.GetMd5Hash(
        Guid.NewGuid().ToString() + Time.Real.ToString(CultureInfo.InvariantCulture) + Address + "request");

    /// <summary>Everything the server receives: the call's own parameters, its name and the player.</summary>
    /// <param name="id">The ID of a request that may have reached the server before; otherwise null.</param>
    public static OrderedDictionary<string, string> Parameters(
        string api, IEnumerable<KeyValuePair<string, string>> parameters, T_USER_DATA user, string? id = null) => new(parameters)
        {
            [AppConfigParam.API_SWITCH] = api,
            [AppConfigParam.VIEWER_ID] = user.m_UserID.ToString(CultureInfo.InvariantCulture),
            [AppConfigParam.SSID] = user.m_SSID,
            [AppConfigParam.REQUEST_CALL] = id ?? NewId(),
            [AppConfigParam.LAST_UPDATE] = Time.Now.ToString(CultureInfo.InvariantCulture),
        };

    /// <summary>Sends one attempt; the key is needed to verify its answer.</summary>
    public (WebTransfer Transfer, string OneTimeKey) Send()
    {
        // After an immediate connection failure, the retry comes so soon that both frames would have the same key.
        _keyFrame = Math.Max(Time.Frame, _keyFrame + AppCrypt.FramesOfKey);
        var key = _crypt.GetOTK(_keyFrame);
        return (Web.PostForm($"{Address}?otk={key}&digest={_crypt.GetDigest(_digestText + key)}", _form), key);
    }
}
