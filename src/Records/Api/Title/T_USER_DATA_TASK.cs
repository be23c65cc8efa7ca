using System.Text.Json;

namespace Quillmoor.Records;

/// <summary>A call whose answer is merged into the player's state.</summary>
public sealed class T_USER_DATA_TASK(T_USER_DATA userData, string api) : AppServerTask(api)
{
    /// <summary>New players, refused names and wrong passwords have no player number, so a server needn't send one.</summary>
    private bool AsksForKnownPlayer =>
        m_api == "Signup"
        && GetParam().GetValueOrDefault(AppConfigParam.MODE) == "Check"
        && GetParam().GetValueOrDefault(AppConfigParam.USER_ID) != "0";

    public override void ResponseJson(string json)
    {
        // An answer without the requested data is damaged; it doesn't mean that the player is unknown or has no decks.
        if (AsksForKnownPlayer)
        {
            Demand(json, nameof(T_USER_DATA.m_UserID));
        }
        else if (m_api == "LoadUser")
        {
            Demand(json, nameof(T_USER_DATA.m_T_DECK));
        }

        userData.ResponseJson(json);
    }

    private void Demand(string json, string member)
    {
        using var answer = JsonDocument.Parse(json == "" ? "{}" : json);
        if (!answer.RootElement.TryGetProperty(member, out var value)
            || value.ValueKind == JsonValueKind.Null
            || (value.ValueKind == JsonValueKind.Array && value.GetArrayLength() == 0))
        {
            throw new InvalidDataException($"The answer to {m_api} has no {member}.");
        }
    }
}
