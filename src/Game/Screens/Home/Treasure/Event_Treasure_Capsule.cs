using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Opens a capsule while the server is asked for its content. The rewards are shown when both are done.</summary>
[UsesAnimation(Sets = "skip", Awaits = "end")]
public sealed class Event_Treasure_Capsule : Component, IHoldsPlayer
{
    public Animator m_Animator;
    public Picture m_Closed;
    public Picture m_Opened;

    /// <summary>Null until the server has answered.</summary>
    private List<M_REWARD_APPLY>? _rewards;

    /// <summary>The page of the rewards. The dark background stays until it covers the screen.</summary>
    private Battle_ResultRewardWindow? _page;

    private AppServerTask _call;
    private int? _useEnergy;

    /// <param name="energy">Cost of opening it with energy; null opens it with stars.</param>
    public void PlayCapsule(int slot, int capsuleId, int? energy)
    {
        _useEnergy = energy;
        Play(capsuleId);
        Ask(new SERVER_TASK_CAPSULE(slot, energy is null ? 0 : 1), answer => Receive(answer.m_RewardData));
    }

    /// <summary>Opens the chests collected over time.</summary>
    public void PlayOmake()
    {
        Play(ITEM_ID.OMAKE_CAPSULE);
        var call = new SERVER_TASK_MENU();
        call.RequestTimeBonusGet();
        Ask(call, answer => Receive(answer.m_RewardList));
    }

    /// <summary>Opens the capsule at a step of a limited battle.</summary>
    public void PlayEventBattle(int step, int eventId)
    {
        Play(ITEM_ID.EVENT_CAPSULE);
        Ask(new SERVER_TASK_EVENT_BATTLE(step, eventId), answer =>
        {
            // Not every server adds what the player has now.
            AppManager.UserData.LoadUserData();
            Receive(answer.m_RewardList);
        });
    }

    public void GoToSkip() => m_Animator.SetTrigger("skip");

    protected override void OnStep()
    {
        if (_page is not null)
        {
            if (!_page.IsAlive() || !_page.IsFade())
            {
                Node.Destroy();
            }

            return;
        }

        if (_rewards is null && !_call.IsStateOK && !AppManager.Server.IsTaskPending(_call))
        {
            // The server has refused, and the player was told.
            Node.Destroy();
            return;
        }

        if (_rewards is null || !m_Animator.GetBool("end"))
        {
            return;
        }

        if (_useEnergy is { } energy)
        {
            Analytics.LogItemUse(ITEM_ID.ENERGY, energy, "capsule");
        }

        _page = Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>();
        _page.SetupAll(_rewards, "mesBattle_Rewards_Title");
        UnseenRewards.KeepCapsules([]);
        Scene_MenuCube.Instance.RefreshAll();
    }

    private void Play(int capsuleId)
    {
        m_Closed.Sprite = AppManager.Resource.LoadItemIcon(capsuleId, 0);
        m_Opened.Sprite = AppManager.Resource.LoadItemIcon(capsuleId, 1);
    }

    private void Receive(List<M_REWARD_APPLY> rewards)
    {
        _rewards = rewards;
        UnseenRewards.KeepCapsules(rewards);
    }

    private void Ask<T>(T call, Action<T> then)
        where T : AppServerTask
    {
        _call = call;
        UnseenRewards.Expect(call);
        AppManager.Server.Ask(this, call, then);
    }
}
