using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The people whom the player has met in a battle; those who get a paw print are asked for their friendship.</summary>
public sealed class Battle_ResultFollowWindow : Battle_ResultBaseWindow
{
    private const float RowHeight = 130;

    /// <summary>Friends with the chosen ones among them, and how many there may be.</summary>
    public Label m_Text;

    public Node m_WindowRect;
    public ShortList m_ListNode;

    private IReadOnlyList<Battle_ResultFollowContent> m_ContentList = [];
    private int m_profile_num;
    private int m_profile_max;

    /// <summary>No place is left for another friend.</summary>
    public bool IsNmMaxCheck => CountChecked() >= m_profile_max;

    /// <param name="used">Places that friends and requests take up already.</param>
    public void Setup(int used, int most, IReadOnlyList<T_USER_PROFILE> people)
    {
        (m_profile_num, m_profile_max) = (used, most);
        m_ContentList = m_ListNode.Fill(people, (Battle_ResultFollowContent row, T_USER_PROFILE person) => row.Setup(this, person));
        m_WindowRect.Size = m_WindowRect.Size with { Y = m_WindowRect.Size.Y + (RowHeight * (people.Count - 1)) };
        CalcNumMaxCheck();
    }

    public void CalcNumMaxCheck()
    {
        var count = CountChecked();
        var colour = count == m_profile_num ? "FFF" : count > m_profile_max ? "F00" : "0F0";
        m_Text.Text = $"<color=#{colour}>{count}</color>/{m_profile_max}";
        SetOkBtn_Raycast(count == m_profile_num || count <= m_profile_max);
        foreach (var row in m_ContentList)
        {
            row.ShowWhetherOpen(!IsNmMaxCheck);
        }
    }

    public void ClickOk()
    {
        AppManager.Audio.PlaySE(eResSE.SE_OK);
        foreach (var row in m_ContentList.Where(row => row.IsCheck && row.Profile.m_UserID > 0))
        {
            // Nobody waits for the answer, but a refusal is told.
            new SERVER_TASK_FRIEND_CTRL().RequestPush(row.Profile.m_UserID, static () => { });
        }

        ClickClose();
    }

    private int CountChecked() => m_profile_num + m_ContentList.Count(row => row.IsCheck);
}
