using System.Text.Json;

namespace Quillmoor.Records;

/// <summary>An answer of the server: its status block and the text of its data, which is parsed by the call.</summary>
public sealed record ServerAnswer(RESPONSE_STATUS Status, string Data)
{
    private const string StatusKey = "assignStatus";
    private const string DataKey = "assignData";
    private const string NoData = "[]";

    public string Write() => $$"""{"{{StatusKey}}":{{JsonOverlay.Write(Status)}},"{{DataKey}}":{{(Data == "" ? NoData : Data)}}}""";

    /// <summary>Returns null when the text isn't an answer.</summary>
    public static ServerAnswer? Read(string text)
    {
        try
        {
            using var answer = JsonDocument.Parse(text);
            if (answer.RootElement.ValueKind != JsonValueKind.Object
                || !answer.RootElement.TryGetProperty(StatusKey, out var status)
                || !answer.RootElement.TryGetProperty(DataKey, out var data)
                || status.ValueKind != JsonValueKind.Object
                || data.ValueKind is not (JsonValueKind.Object or JsonValueKind.Array))
            {
                return null;
            }

            var dataText = data.GetRawText();

            // Earlier servers send only the date, and others needn't send a version.
            var read = new RESPONSE_STATUS { CASH_CTRL_SRC = 0, CASH_CTRL_SUM = 0 };
            JsonOverlay.Apply(status.GetRawText(), read);
            return new ServerAnswer(read, dataText is NoData or "{}" ? "" : dataText);
        }
        catch (Exception error) when (error is JsonException or Newtonsoft.Json.JsonException)
        {
            return null;
        }
    }
}
