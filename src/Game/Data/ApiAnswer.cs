using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>An answer of the server, unpacked, checked and taken apart.</summary>
public sealed record ApiAnswer(RESPONSE_STATUS Status, string Data)
{
    private const int DamagedAnswer = 2_000_000;

    /// <summary>
    /// Reads an answer's bytes. One whose digest is wrong, or that can't be read, becomes a failure of its own: nothing of it is used.
    /// </summary>
    public static ApiAnswer Read(byte[] body, AppCrypt crypt, string oneTimeKey)
    {
        try
        {
            var text = Encoding.UTF8.GetString(Packing.IsGzip(body) ? Packing.Gunzip(body) : body);
            var answer = Parse(text);
            if (answer["assignOutput"] is { } output)
            {
                if ((string)answer["digest"] != crypt.GetDigest((string)output + oneTimeKey))
                {
                    return Failure("データ不一致の可能性があるので終了します");
                }

                answer = Parse(crypt.DecryptJson((string)output));
            }

            var status = JsonOverlay.Read<RESPONSE_STATUS>(
                (answer["assignStatus"] ?? throw new JsonException("An answer has no status.")).ToString(Formatting.None));
            var data = answer["assignData"]?.ToString(Formatting.None) ?? "";
            return new ApiAnswer(status, data == "[]" ? "" : data);
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or System.Security.Cryptography.CryptographicException)
        {
            Engine.Log.Error("An answer of the server can't be read", error);
            return Failure(M_MESSAGE_MULTI_DICT.GetText("mesRetry_ConnectionFailed") + AppConfigError.MakeErrorCode("R", DamagedAnswer));
        }
    }

    private static ApiAnswer Failure(string message) =>
        new(new RESPONSE_STATUS { statusCode = DamagedAnswer, dispMessage = message }, "");

    private static JObject Parse(string text)
    {
        // Dates stay the texts they are.
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JObject.Load(reader);
    }
}
