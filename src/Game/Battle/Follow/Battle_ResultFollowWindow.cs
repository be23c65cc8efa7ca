using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The players met in a battle; those marked with a paw print get a friend request.</summary>
public sealed class Battle_ResultFollowWindow : Battle_ResultBaseWindow
{
    /// <summary>Number of friends including the marked players, and the maximum.</summary>
    public Label m_Text;

    public ShortList m_ListNode;

    private IReadOnlyList<Battle_ResultFollowContent> _contentList = [];
    private int _profileNum;
    private int _profileMax;

    /// <summary>Whether no place is left for another friend.</summary>
    public bool IsNmMaxCheck => CountChecked() >= _profileMax;

    /// <param name="used">Places taken by friends and requests.</param>
    public void Setup(int used, int most, IReadOnlyList<T_USER_PROFILE> people)
    {
        (_profileNum, _profileMax) = (used, most);
        _contentList = m_ListNode.Fill(people, (Battle_ResultFollowContent row, T_USER_PROFILE person) => row.Setup(this, person));
        CalcNumMaxCheck();
    }

    public void CalcNumMaxCheck()
    {
        var count = CountChecked();
        var colour = count == _profileNum ? "FFFFFF" : count > _profileMax ? "FFA58A" : "B9DB62";
        m_Text.Text = $"<color=#{colour}>{count}</color>/{_profileMax}";
        SetOkBtn_Raycast(count == _profileNum || count <= _profileMax);
        foreach (var row in _contentList)
        {
            row.ShowWhetherOpen(!IsNmMaxCheck);
        }
    }

    public void ClickOk()
    {
        foreach (var row in _contentList.Where(row => row.IsCheck && row.Profile.m_UserID > 0))
        {
            // Nothing waits for the response, but a refusal is shown.
            new SERVER_TASK_FRIEND_CTRL().RequestPush(row.Profile.m_UserID, static () => { });
        }

        ClickClose();
    }

    private int CountChecked() => _profileNum + _contentList.Count(row => row.IsCheck);
}
