namespace Quillmoor.Records;

/// <summary>A call whose answer is merged into the player's state.</summary>
public sealed class T_USER_DATA_TASK(T_USER_DATA userData, string api) : AppServerTask(api)
{
    private bool IsSignUpCheck => m_api == "Signup" && GetParam().GetValueOrDefault(AppConfigParam.MODE) == "Check";

    public override void ResponseJson(string json)
    {
        if (IsSignUpCheck && userData.m_UserID != 0 && JsonOverlay.Read<T_USER_DATA>(json).m_UserID != userData.m_UserID)
        {
            // It only renews the session of whoever is logged in. If their account was moved, the next call is refused, which tells them.
            return;
        }

        if (m_api == "Signup")
        {
            CheckAccount(json);
        }
        else if (m_api == "LoadUser")
        {
            CheckDecks(json);
        }

        userData.ResponseJson(json);
    }

    /// <summary>
    /// The answer may cost a player the account that is stored here. It says nothing at all, or 0, when it knows no player; new players and
    /// refused names have no number either. The stored key needn't be repeated, but opens no other account.
    /// </summary>
    private void CheckAccount(string json)
    {
        const int untold = int.MinValue;
        var (stored, storedKey) = (RecordContext.Account.UserID, RecordContext.Account.ConnectionID);

        // The key to a new account may have come with an earlier answer.
        var told = new T_USER_DATA { m_UserID = untold, m_ConnectionID = userData.m_ConnectionID == storedKey ? "" : userData.m_ConnectionID };
        JsonOverlay.Apply(json, told);
        var isWhole = told.m_UserID switch
        {
            untold => json == "" || stored == 0 || !IsSignUpCheck,
            0 => true,
            < 0 => false,
            _ => told.m_UserID == stored || told.m_ConnectionID.Length >= T_USER_DATA.ShortestConnectionID
        };
        if (!isWhole)
        {
            throw new InvalidDataException("The answer to Signup has only a part of the account.");
        }
    }

    /// <summary>An answer without decks is damaged; it doesn't mean that the player has none.</summary>
    private static void CheckDecks(string json)
    {
        if (!JsonOverlay.Read<T_USER_DATA>(json).IsLoad)
        {
            throw new InvalidDataException("The answer to LoadUser has no decks.");
        }
    }
}
