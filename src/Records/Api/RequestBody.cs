namespace Quillmoor.Records;

/// <summary>The parameters of a request as one text, "mod=List&amp;id=7". The digest covers their values, so their order matters.</summary>
public static class RequestBody
{
    /// <summary>Far more than any call has.</summary>
    private const int MostParameters = 100;

    /// <summary>Some values are typed by players, so separators in them are escaped; everything else is sent as it is.</summary>
    public static string Write(IEnumerable<KeyValuePair<string, string>> parameters) =>
        string.Join('&', parameters.Select(pair => $"{pair.Key}={pair.Value.Replace("%", "%25").Replace("&", "%26")}"));

    /// <summary>Reads a body; a part without "=" is a key with an empty value, and a repeated key keeps its last value.</summary>
    /// <exception cref="InvalidDataException">It has more parameters than any call.</exception>
    public static OrderedDictionary<string, string> Read(string body)
    {
        var parts = body.Split('&', MostParameters + 1, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > MostParameters)
        {
            throw new InvalidDataException($"The request has more than {MostParameters} parameters.");
        }

        var parameters = new OrderedDictionary<string, string>();
        foreach (var part in parts)
        {
            var words = part.Split('=', 2);
            parameters[words[0]] = words.Length == 2 ? words[1].Replace("%26", "&").Replace("%25", "%") : "";
        }

        return parameters;
    }

    /// <summary>The text from which a request's digest is made, without the one-time key.</summary>
    public static string DigestText(IEnumerable<KeyValuePair<string, string>> parameters) =>
        string.Concat(parameters.Select(pair => pair.Value));
}
