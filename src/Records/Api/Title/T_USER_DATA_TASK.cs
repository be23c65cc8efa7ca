using System.Text.Json;

namespace Quillmoor.Records;

/// <summary>A call whose answer is merged into the player's state.</summary>
public sealed class T_USER_DATA_TASK(T_USER_DATA userData, string api) : AppServerTask(api)
{
    public override void ResponseJson(string json)
    {
        // An answer without the requested data is damaged; it doesn't mean that the player is unknown or has no decks.
        if (m_api == "Signup")
        {
            Demand(json, nameof(T_USER_DATA.m_UserID), JsonValueKind.Number);
        }
        else if (m_api == "LoadUser")
        {
            Demand(json, nameof(T_USER_DATA.m_T_DECK), JsonValueKind.Array);
        }

        userData.ResponseJson(json);
    }

    private void Demand(string json, string member, JsonValueKind kind)
    {
        using var answer = JsonDocument.Parse(json == "" ? "{}" : json);
        if (!answer.RootElement.TryGetProperty(member, out var value)
            || value.ValueKind != kind
            || (kind == JsonValueKind.Array && value.GetArrayLength() == 0))
        {
            throw new InvalidDataException($"The answer to {m_api} has no {member}.");
        }
    }
}
