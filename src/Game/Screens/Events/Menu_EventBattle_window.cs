using System.Collections;
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The limited battle: each victory leads one step up a mountain path, and each step has a capsule, which is opened here.
/// </summary>
public sealed class Menu_EventBattle_window : Menu_PopupWindowBase
{
    /// <summary>The jump that opens this window.</summary>
    public const string Jump = "Pop:LimitedEventBattle";

    private const float WalkSeconds = 0.9f;
    private const float HopHeight = 24;
    private const int Hops = 3;

    /// <summary>Offset from a step to the companion standing at it.</summary>
    private static readonly Vector3 BesideStep = new(-90, 60, 0);

    public Picture m_View;

    /// <summary>Everything shown for a running event.</summary>
    public Node m_Mountain;

    /// <summary>Of a longer path, these are the steps around the player.</summary>
    public EventStep[] m_Steps = [];

    /// <summary>A bubble with a step's rewards.</summary>
    public Node m_NodeReward;

    public ShortList m_RewardItemList;

    /// <summary>Shown instead of the bubble when there is nothing left to win.</summary>
    public Node m_Complete;

    /// <summary>The first unit of the player's deck, which climbs from step to step.</summary>
    public Picture m_Companion;

    /// <summary>The event's own unit, which waits at the top. Not every event has one.</summary>
    public Picture m_Goal;

    public Label m_WinStartText;
    public Label m_SeasonText;
    public Node m_SeasonParent;
    public Node m_TextNote;

    public Node m_EndText;

    /// <summary>Falls when an event other than a summer one is over.</summary>
    public Node m_Snow;

    public Node m_BattleButton;
    public Picture m_EventBanner;

    /// <summary>Null while there is no event to show.</summary>
    private SERVER_TASK_EVENT_BATTLE? _task;

    /// <summary>The last step whose capsule was opened here; prevents opening one twice, whatever the server responds.</summary>
    private int _capsuleId = -1;

    /// <summary>The link of the event's banner; empty unless the list of special content sets one.</summary>
    private string _link = "";

    private Sprite? _winter;
    private Vector3 _start;

    /// <summary>The number of the first shown step.</summary>
    private int _first;

    private int _second;

    /// <summary>Everything that is shown belongs to it.</summary>
    private M_EVENT_BATTLE Battle => _task!.m_M_EventBattle!;

    public void ClickItem(int step) => SelectItemData(_first + step);

    public void ClickBanner() => Scene_MenuCube.Instance.PopBannerLink(_link);

    /// <summary>Call when the window was opened from the list of special content. A link back to this window is ignored.</summary>
    public void SetSpecialContent(M_EVENT_BANNER_PLUS offer) => _link = offer.m_BannerLink == Jump ? "" : offer.m_BannerLink;

    public void ClickBattleStart()
    {
        var (home, battle, victories) = (Scene_MenuCube.Instance, Battle, _task!.m_T_EventBattle.m_WinPoint);
        if (victories >= battle.m_RewardType.Length)
        {
            home.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesEventBT_End_Msg2"));
        }
        else if (home.HasEnough(ITEM_ID.STAR, battle.m_UseStarNum))
        {
            home.Click_LimitedEventBattle(battle, victories);
        }
    }

    protected override void OnStart()
    {
        _winter = m_View.Sprite;
        _start = m_Companion.Node.LocalPosition;
        m_Companion.Sprite = AppManager.Resource.LoadUnitPict(AppManager.UserData.GetSelectedDeckUnitID(0), 0);
        Request();
    }

    protected override void OnStep()
    {
        if (_task is not null && _second != (int)Time.Now)
        {
            _second = (int)Time.Now;
            UpdateTime(_task);
        }
    }

    private void Request() => Ask(new SERVER_TASK_EVENT_BATTLE(), SetupUI);

    private void SetupUI(SERVER_TASK_EVENT_BATTLE answer)
    {
        if (answer.m_M_EventBattle is not { } battle)
        {
            SetupEnd();
            return;
        }

        // Collecting the last prize of an ended event may start the next one.
        if (_task?.m_M_EventBattle?.m_EventID != battle.m_EventID)
        {
            _capsuleId = -1;
        }

        _task = answer;
        m_Mountain.Active = true;
        m_Snow.Active = battle.m_EventType != M_EVENT_BATTLE.Summer;
        m_View.Sprite = m_Snow.Active ? _winter : AppManager.Resource.LoadProductName("mountain");
        SetOver(false);
        ShowBanner(M_EVENT_BANNER.eState.OPEN);
        m_WinStartText.Text = string.Create(CultureInfo.InvariantCulture, $"x{battle.m_UseStarNum}");
        var goal = battle.m_HelpUnitID.LastOrDefault(id => id > 0);
        m_Goal.Node.Active = goal > 0;
        m_Goal.Sprite = AppManager.Resource.LoadUnitPict(goal, 0);
        UpdateRewardList(answer.m_T_EventBattle.m_GetGift);
        UpdateTime(answer);
        var next = answer.m_T_EventBattle.m_GetGift;
        if (next < answer.m_T_EventBattle.m_WinPoint && next > _capsuleId)
        {
            Run(CapsuleOpen(next));
        }
    }

    private void UpdateRewardList(int received)
    {
        var steps = Battle.m_RewardType.Length;
        var isComplete = received >= steps;
        _first = Math.Clamp(received - m_Steps.Length + 1, 0, Math.Max(0, steps - m_Steps.Length));
        foreach (var (i, step) in m_Steps.Index())
        {
            var number = _first + i;
            step.Node.Active = number < steps;
            step.Setup(isReceived: number < received, isNext: number == received);
        }

        m_Companion.Node.LocalPosition = PlaceAt(received - 1);
        m_Complete.Active = isComplete;
        m_NodeReward.Active = !isComplete;
        if (isComplete)
        {
            Util.SetBtnEnable(m_BattleButton, false);
        }
        else
        {
            SelectItemData(received);
        }
    }

    private void SelectItemData(int number)
    {
        (m_NodeReward.Active, m_Complete.Active) = (true, false);
        var step = m_Steps[number - _first];
        m_NodeReward.LocalPosition = step.Node.LocalPosition + step.m_BubblePlace.LocalPosition;
        m_RewardItemList.Fill(
            _task!.m_RewardList.Where(reward => reward.remainStop == number), (Small_Prize prize, M_REWARD_APPLY reward) => prize.Setup(reward));
    }

    /// <summary>The companion's position: at the start before the first step, then beside the last step reached.</summary>
    private Vector3 PlaceAt(int step) =>
        step < _first ? _start : m_Steps[Math.Min(step - _first, m_Steps.Length - 1)].Node.LocalPosition + BesideStep;

    /// <summary>Moves the companion to the step that was won, and opens its capsule.</summary>
    private IEnumerator CapsuleOpen(int step)
    {
        _capsuleId = step;
        yield return Wait.Until(IsOpenEnd);
        MaskBlock(true);

        // The bubble would cover the companion, and the capsule is about to show the same rewards.
        m_NodeReward.Active = false;
        var (from, to, begun) = (PlaceAt(step - 1), PlaceAt(step), Time.Now);
        for (var done = 0f; done < 1;)
        {
            yield return null;
            done = Math.Min(1, Time.Since(begun) / WalkSeconds);
            m_Companion.Node.LocalPosition = Vector3.Lerp(from, to, done)
                + new Vector3(0, HopHeight * MathF.Abs(MathF.Sin(done * Hops * MathF.PI)), 0);
        }

        var capsule = Scene_MenuCube.Instance.PopTreasureCapsuleWindow();
        capsule.PlayEventBattle(step, Battle.m_EventID);
        yield return Wait.Until(() => !capsule.IsAlive() && Node.Parent!.FindBelow<Battle_ResultRewardWindow>() is null);
        MaskBlock(false);
        Request();
    }

    private void UpdateTime(SERVER_TASK_EVENT_BATTLE answer)
    {
        // Unlike elsewhere, a missing time doesn't mean that there is no limit.
        if (answer is { m_StartTime.Length: > 0, m_EndTime.Length: > 0 } && DateText.IsNowWithin(answer.m_StartTime, answer.m_EndTime))
        {
            m_SeasonText.Text = M_MESSAGE_MULTI_DICT.GetText("timeCom_Title_Finish") + AppDateTime.GetRemainTime(answer.m_EndTime);
        }
        else
        {
            ShowBanner(M_EVENT_BANNER.eState.END);
            SetupEnd();
        }
    }

    private void ShowBanner(M_EVENT_BANNER.eState state) => m_EventBanner.Sprite =
        AppManager.Resource.LoadEventBannerImage(M_EVENT_BANNER.LimitedBattle, Battle.m_EventID, (int)state);

    private void SetupEnd() => SetOver(true);

    private void SetOver(bool isOver)
    {
        Util.SetBtnEnable(m_BattleButton, !isOver);
        m_SeasonParent.Active = m_TextNote.Active = !isOver;
        m_EndText.Active = isOver;
    }
}
