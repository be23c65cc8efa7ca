using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Game;

/// <summary>The missions with their progress. Rewards are collected one at a time, or all of a tab at once.</summary>
[UsesAnimation(Sets = "state")]
public sealed class Menu_MissionListWindow : Menu_PopupWindowBase
{
    public Pages m_Tabs;

    /// <summary>One list per tab.</summary>
    public LongList[] m_Lists = [];

    public Node m_BtnAll;

    /// <summary>Shown when there are no missions.</summary>
    public Node m_Nothing;

    public Label m_NothingText;

    /// <summary>Plays when the last reward of a tab has been collected.</summary>
    public Animator m_CompleteAnim;

    private MissionBoard _board = new([]);
    private List<M_GIFT_REWARD> _rewardList = [];

    /// <summary>The missions after collecting, until the board shows them.</summary>
    private List<QUEST_DATA>? _missionsToPin;

    public void ShowTab(int tab)
    {
        m_CompleteAnim.SetInt("state", 0);
        m_NothingText.Text = M_MESSAGE_MULTI_DICT.GetText($"mesMission_Nothing_{tab}");
        ShowMissions();
    }

    public void QuestSetpup(QUEST_DATA mission) => Collect(call => call.RequestQuestID(mission.m_M_QUEST.m_QuestID));

    public void QuestSetpupAll()
    {
        var ready = _board.Ready(m_Tabs.Current);
        if (ready.Count == 0)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var question = M_MESSAGE_MULTI_DICT.GetText("mesMission_GetAltogether", ready.Count);
        Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_CANCEL, question).SetFunc(
            () => Collect(call => call.RequestQuestList(ready)), closeAnim: true);
    }

    /// <summary>Called when the rewards cover the board, so that nobody sees the collected missions again.</summary>
    public override void RefreshParameters()
    {
        if (_missionsToPin is { } missions)
        {
            _missionsToPin = null;
            Pin(missions);
            ShowMissions();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Util.SetBtnEnable(m_BtnAll, false);
        m_Nothing.Active = false;
        Ask(new SERVER_TASK_MISSION_LIST(), answer =>
        {
            _rewardList = answer.m_RewardList;
            Pin(answer.m_QuestList);
            m_Tabs.Show(_board.Tabs[MissionBoard.Daily].Length > 0 ? MissionBoard.Daily : MissionBoard.Regular);
        });
    }

    private void Collect(Action<SERVER_TASK_MISSION_STEPUP> choose)
    {
        var call = new SERVER_TASK_MISSION_STEPUP();
        choose(call);
        Ask(call, ShowRewards);
    }

    private void ShowRewards(SERVER_TASK_MISSION_STEPUP answer)
    {
        _missionsToPin = answer.m_QuestList;
        if (answer.m_RewardBindList.Count == 0)
        {
            // A new day has begun, or the event is over.
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesMission_Over"));
            RefreshParameters();
            return;
        }

        var rewards = Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>();
        rewards.SetupAll(answer.m_RewardBindList, "mesBattle_Rewards_Title");
        rewards.SetCloseAction(AfterRewards);
    }

    private void AfterRewards()
    {
        RefreshParameters();
        if (_board.Tabs[m_Tabs.Current].Length == 0)
        {
            m_CompleteAnim.SetInt("state", 1);
        }
    }

    /// <summary>Replaces the missions, and shows badges on tabs with rewards to collect.</summary>
    private void Pin(List<QUEST_DATA> missions)
    {
        _board = new MissionBoard(missions);
        foreach (var (number, tab) in m_Tabs.Tabs.Index())
        {
            tab.m_Badge.Set(_board.Ready(number).Count > 0);
        }

        AppManager.UserData.SetNewsFlag(NEWS_FLAG_QUEST, _board.HasReward);
        Scene_MenuCube.Instance.UpdateMenuBatch();
    }

    private void ShowMissions()
    {
        var tab = m_Tabs.Current;
        Util.SetBtnEnable(m_BtnAll, _board.Ready(tab).Count > 0);
        m_Nothing.Active = _board.Tabs[tab].Length == 0;
        m_Lists[tab].Fill(_board.Tabs[tab], (Menu_MissionContent row, QUEST_DATA mission) => row.Setup(this, mission, _rewardList));
    }
}
