namespace Quillmoor.Records;

/// <summary>Reports the player who invited this one; a user id of 0 in the answer means that the code is unknown.</summary>
public sealed class INTRODUCER_TASK : AppServerTask
{
    public string m_IntroducerUserCode = "";
    public T_USER_PROFILE m_IntroducerUSER = new();

    public INTRODUCER_TASK(string userCode) : base("UserProfile")
    {
        SetParam(AppConfigParam.MODE, "m_IntroducerID");
        SetParam(AppConfigParam.ID, Base64Url.StrEncode(userCode));
    }

    public override void ResponseJson(string json) => JsonOverlay.Apply(json, this);
}
