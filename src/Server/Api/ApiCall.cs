using System.Globalization;
using System.Text.RegularExpressions;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>A call's parameters. What can't be read as it should ends the call.</summary>
public sealed partial class ApiCall
{
    private const int LongestText = 1000;

    private readonly IReadOnlyDictionary<string, string> _parameters;

    /// <param name="address">Where it comes from; empty for the server's own machine.</param>
    /// <param name="hungUp">Cancelled when the client doesn't wait for the answer any more.</param>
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

    /// <summary>Empty when the call knows only one thing to do.</summary>
    public string Mode { get; }

    /// <summary>0 before there is an account.</summary>
    public int UserID { get; }

    public string Session { get; }

    /// <summary>The same in every attempt to send one request.</summary>
    public string RequestID { get; }

    /// <summary>All that the call says, to answer it another time.</summary>
    public Dictionary<string, string> Parameters => new(_parameters);

    /// <summary>The same only for a request that says the same from beginning to end.</summary>
    public string Trace => Secret.TraceOf(RequestBody.Write(_parameters));

    /// <summary>Much of it is kept and sent on with many answers, so it has to be short.</summary>
    public string Text(string key) => LongText(key) is { Length: <= LongestText } text ? text : throw Unreadable(key);

    public string TextOr(string key, string missing) => _parameters.ContainsKey(key) ? Text(key) : missing;

    /// <summary>What clients record of battles, and lists.</summary>
    public string LongText(string key) => _parameters.TryGetValue(key, out var value) ? value : throw Unreadable(key);

    /// <summary>What players typed, where it travels as base64url.</summary>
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

    /// <summary>Japanese for a language that the game doesn't speak.</summary>
    public eLanguage Language(string key) => (eLanguage)Number(key) is var language && Enum.IsDefined(language) ? language : eLanguage.JP;

    /// <summary>A list such as "[3,0,12]"; an empty text is an empty list.</summary>
    public int[] Numbers(string key)
    {
        var text = LongText(key);
        return text == "" || NumberList().IsMatch(text) ? JsonHelper.ArryFromJson(text) : throw Unreadable(key);
    }

    public override string ToString() => $"{Api}/{Mode}";

    [GeneratedRegex(@"^\[( *-?\d{1,9} *(, *-?\d{1,9} *)*)?\]$")]
    private static partial Regex NumberList();

    private static Refusal Unreadable(string key) => new(eRefusal.UNVERIFIED, $"{key} is missing, too long or can't be read");
}
