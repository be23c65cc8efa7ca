using System.Globalization;
using System.Text.RegularExpressions;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The parameters of a call. Reading an invalid one refuses the call.</summary>
public sealed partial class ApiCall
{
    private const int LongestText = 1000;

    private readonly IReadOnlyDictionary<string, string> _parameters;

    /// <param name="address">The client's address; empty for the server's own machine.</param>
    /// <param name="hungUp">Cancelled when the client disconnects.</param>
    public ApiCall(IReadOnlyDictionary<string, string> parameters, string address = "", CancellationToken hungUp = default)
    {
        _parameters = parameters;
        HungUp = hungUp;
        Address = address;
        Api = Text(AppConfigParam.API_SWITCH);
        Mode = TextOr(AppConfigParam.MODE, "");
        UserID = Number(AppConfigParam.VIEWER_ID);
        Session = Text(AppConfigParam.SSID);
        RequestID = Text(AppConfigParam.REQUEST_CALL);
    }

    public string Address { get; }

    public CancellationToken HungUp { get; }

    public string Api { get; }

    /// <summary>Empty for calls with a single mode.</summary>
    public string Mode { get; }

    /// <summary>0 before there is an account.</summary>
    public int UserID { get; }

    public string Session { get; }

    /// <summary>The same in all retries of a request.</summary>
    public string RequestID { get; }

    /// <summary>For answering the call later.</summary>
    public IEnumerable<KeyValuePair<string, string>> ShortParameters => _parameters.Where(parameter => parameter.Value.Length <= LongestText);

    /// <summary>A hash of all parameters; equal only for identical requests.</summary>
    public string Trace => Secret.TraceOf(RequestBody.Write(_parameters));

    /// <summary>Limited in length, since much of it is stored and sent on with many answers.</summary>
    public string Text(string key) => LongText(key) is { Length: <= LongestText } text ? text : throw Unreadable(key);

    public string TextOr(string key, string missing) => _parameters.ContainsKey(key) ? Text(key) : missing;

    /// <summary>For clients' battle records, and lists.</summary>
    public string LongText(string key) => _parameters.TryGetValue(key, out var value) ? value : throw Unreadable(key);

    /// <summary>Text typed by players, where it is sent as base64url.</summary>
    public string Typed(string key)
    {
        try
        {
            return Base64Url.StrDecode(Text(key));
        }
        catch (FormatException)
        {
            throw Unreadable(key);
        }
    }

    public int Number(string key) =>
        int.TryParse(Text(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Unreadable(key);

    public int NumberOr(string key, int missing) => _parameters.ContainsKey(key) ? Number(key) : missing;

    public bool Flag(string key) => Number(key) != 0;

    /// <summary>Japanese if the game doesn't support the language.</summary>
    public eLanguage Language(string key) =>
        Enum.TryParse<eLanguage>(_parameters.GetValueOrDefault(key), out var language) && Enum.IsDefined(language) ? language : eLanguage.JP;

    /// <summary>A list such as "[3,0,12]"; an empty text is an empty list.</summary>
    public int[] Numbers(string key)
    {
        var text = LongText(key);
        return text == "" || NumberList().IsMatch(text) ? JsonHelper.ArryFromJson(text) : throw Unreadable(key);
    }

    public override string ToString() => $"{Api}/{Mode} of player {UserID}";

    [GeneratedRegex(@"^\[( *-?\d{1,9} *(, *-?\d{1,9} *)*)?\]$")]
    private static partial Regex NumberList();

    private static Refusal Unreadable(string key) => new(eRefusal.UNVERIFIED, $"{key} is missing, too long or can't be read");
}
