namespace Quillmoor.Records;

/// <summary>A present with the reason for it.</summary>
public sealed class PRESENT_DATA
{
    public T_PRESENT m_T_PRESENT = new();
    public M_MESSAGE_MULTI? m_REASON_TITLE;
    public M_MESSAGE_MULTI? m_REASON_COMMENT;

    /// <summary>The sender.</summary>
    public T_USER_PROFILE? m_T_USER_PROFILE;

    public void JsonToArray() => m_T_PRESENT.JsonToArray();

    public string GetReasonTitle_Text() => MakeReasonText(m_REASON_TITLE?.GetText() ?? "");

    public string GetReasonComment_Text() => MakeReasonText(m_REASON_COMMENT?.GetText() ?? "");

    /// <summary>Names the sender, or the reference number of a present that the game sends.</summary>
    private string MakeReasonText(string text)
    {
        if (!text.Contains("{0"))
        {
            return text;
        }

        object source = m_T_USER_PROFILE is { m_UserID: not 0 } sender ? sender.GetName() : m_T_PRESENT.m_ReferenceId;
        return TextFormat.Fill(text, source, m_T_PRESENT.m_ReasonVariation);
    }
}
