using System.Security.Cryptography;
using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Unpacks, verifies and decrypts the server's answers.</summary>
public static class ApiAnswer
{
    /// <summary>Status of an unreadable answer: shown as a failed connection, then the game restarts.</summary>
    public const int DamagedAnswer = 1_000_001;

    /// <summary>Status of an answer that may have been manipulated on its way: the game ends.</summary>
    private const int ForgedAnswer = 2_000_000;

    /// <summary>
    /// Reads an answer's bytes. If the digest is wrong or the answer is unreadable, this returns false, and the answer is a failure without
    /// any data from the server.
    /// </summary>
    public static bool TryRead(byte[] body, AppCrypt crypt, string oneTimeKey, out ServerAnswer answer)
    {
        try
        {
            var text = Utf8.Read(Packing.IsGzip(body) ? Packing.Gunzip(body) : body);

            // Large answers such as the tables come without encryption and digest: the connection and its certificate protect them.
            if (text.Contains(nameof(JSON_OUTPUT.assignOutput)))
            {
                var output = JsonOverlay.Read<JSON_OUTPUT>(text);
                if (output.digest != crypt.GetDigest(output.assignOutput + oneTimeKey))
                {
                    answer = Failure(ForgedAnswer, RecordContext.Localized(
                        "データ不一致の可能性があるので終了します", "The data may have been tampered with, so the game ends."));
                    return false;
                }

                text = crypt.DecryptJson(output.assignOutput);
            }

            answer = ServerAnswer.Read(text) ?? throw new InvalidDataException("An answer has no status or no data.");
            return true;
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or CryptographicException)
        {
            Engine.Log.Error("The server's answer can't be read", error);
            answer = Failure(DamagedAnswer, "");
            return false;
        }
    }

    private static ServerAnswer Failure(int code, string message) =>
        new(new RESPONSE_STATUS { statusCode = code, dispMessage = message }, "");
}
