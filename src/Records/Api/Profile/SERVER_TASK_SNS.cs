namespace Quillmoor.Records;

/// <summary>Links accounts of other services and sets who can see them.</summary>
public sealed class SERVER_TASK_SNS : AnswerTask
{
    public enum Mode
    {
        Get = 0,
        SetReleaseSettingTwitter = 1,
        SetReleaseSettingYoutube = 2,
        SetTwitter = 4,
        SetYoutube = 8
    }

    public T_USER_SNS T_USER_SNS = new();

    /// <param name="address">Empty to unlink the account.</param>
    public SERVER_TASK_SNS(Mode mode, string? address, int settingID) : base("Sns", $"{mode:D}")
    {
        if (address != null)
        {
            SetParam(AppConfigParam.SNS_URL, address);
        }

        SetParam(AppConfigParam.ID, settingID);
    }

    public void SetAccessToken(string accessToken, string tokenSecret, string accountID)
    {
        SetParam(AppConfigParam.TYPE, accessToken);
        SetParam(AppConfigParam.NUM, tokenSecret);
        SetParam(AppConfigParam.SNS_TWITTER_ID, accountID);
    }
}
