using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Presents a draw: the machine, its capsules, their content, and finally everything together. It only starts after the server's response,
/// so the player already owns everything if the window is interrupted.
/// </summary>
[UsesAnimation(Sets = "leave", Awaits = "end")]
public sealed class Menu_GachaResultWindow : Component, IHoldsPlayer
{
    public Gacha_Machine m_Machine;
    public Gacha_Capsules m_Capsules;
    public Gacha_Reveals m_Reveals;
    public Gacha_Result m_Result;
    public Menu_GachaStampResult m_StampResult;

    /// <summary>Skips from the capsules to the result.</summary>
    public Node m_SkipObject;

    public Node m_Btn_Node;
    public Node m_Btn_Ok_Single;

    /// <summary>Both buttons, shown when the player can draw again.</summary>
    public Node m_Btn_Ok;

    public Price_Turn m_Btn_Repert;
    public Animator m_Animator;

    private GACHA_DETAIL _gachaDetail;
    private int _type;
    private SERVER_TASK_GACHA _serverTask;
    private Action _endAction;
    private Routine _ceremony;
    private Routine _presentation;

    private static Component PostEffect => Scene_MenuCube.Instance.m_DrawEffect;

    private M_GACHA Row => _gachaDetail.m_GachaData.m_M_GACHA;

    /// <summary>Draws from a lottery with one of its buttons, and presents the result.</summary>
    /// <param name="asker">Takes no taps until the response has arrived.</param>
    /// <param name="ended">Called when the player leaves the window.</param>
    public static void Draw(Component asker, GACHA_DETAIL lottery, int button, Action ended) =>
        Buy(asker, lottery, button, answer =>
        {
            var window = Scene_MenuCube.Instance.PopupCreate<Menu_GachaResultWindow>();
            (window._gachaDetail, window._type, window._endAction) = (lottery, button, ended);
            window.Begin(answer);
        });

    /// <summary>Skips the remaining capsules.</summary>
    public void ClickSkip() => _ceremony.Stop();

    public void ClickEnd() => Run(End());

    public void ClickAgein() => GachaQuestion.Ask(Row, _type, () => Buy(this, _gachaDetail, _type, Begin));

    protected override void OnCreate() => AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, () => false));

    /// <summary>Restarts the home's music after the result's jingle, while icons may still be arriving.</summary>
    protected override void OnStep()
    {
        if (_presentation is { HasFailed: true })
        {
            // The buttons to leave the window will never appear.
            AppManager.Instance.GiveUpScene();
        }

        if (m_Result.Node.Active && !AppManager.Audio.IsPlayBGM() && !AppManager.Audio.IsPlayJingle())
        {
            AppManager.Audio.PlayBGM(null);
        }
    }

    private static void Buy(Component asker, GACHA_DETAIL lottery, int button, Action<SERVER_TASK_GACHA> then)
    {
        if (!lottery.CanDraw(button, AppManager.UserData))
        {
            // The lottery has closed while the question was open.
            Scene_MenuCube.Instance.PopMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("timeCom_Finish"));
            return;
        }

        var draw = new SERVER_TASK_GACHA();
        UnseenRewards.Expect(draw);
        draw.RequestBuy(lottery.m_GachaData.m_M_GACHA.m_GachaID, button);
        AppManager.Server.Ask(asker, draw, then);
    }

    private void Begin(SERVER_TASK_GACHA answer)
    {
        _serverTask = answer;
        UnseenRewards.KeepCapsules([.. answer.m_RewardList, .. answer.m_StampList]);
        _gachaDetail.m_GachaData = answer.m_GachaData ?? _gachaDetail.m_GachaData;
        Scene_MenuCube.Instance.RefreshAll();
        Report();
        _presentation = Run(Present());
    }

    private IEnumerator Present()
    {
        var rewards = _serverTask.m_RewardList;
        m_Btn_Node.Active = m_Result.Node.Active = PostEffect.Enabled = false;
        _ceremony = Run(Ceremony(rewards));
        yield return _ceremony;
        m_SkipObject.Active = false;
        m_Machine.Node.Active = m_Capsules.Node.Active = m_Reveals.Node.Active = false;
        m_Reveals.m_Stage.DestroyChildren();
        PostEffect.Enabled = AppPlayerPrefs.Data.m_Option_PostEffect;
        yield return m_Result.Play(rewards);
        if (StampCards.Has(_gachaDetail))
        {
            yield return m_StampResult.Play(_gachaDetail.m_GachaData, _gachaDetail.m_GachaStamp, _serverTask.m_StampList);
        }

        UnseenRewards.KeepCapsules([]);
        ShowButtons();
    }

    private IEnumerator Ceremony(List<M_REWARD_APPLY> rewards)
    {
        yield return m_Machine.Play(Row.m_GachaID, rewards);
        if (rewards.Count > 1)
        {
            yield return m_Capsules.Play(rewards, isLastPromised: Row.m_ApplyTypeArray[_type] == eApplyType.GROUP_SET);
            m_SkipObject.Active = true;
            yield return m_Capsules.Leave();
        }

        yield return m_Reveals.Play(rewards);
    }

    private void ShowButtons()
    {
        var canRepeat = _gachaDetail.CanDraw(_type, AppManager.UserData)
            && AppManager.UserData.GetHaveItemNum(Row.m_ConsumeItem) >= Row.m_ConsumeNumArray[_type];
        m_Btn_Node.Active = true;
        m_Btn_Ok_Single.Active = !canRepeat;
        m_Btn_Ok.Active = canRepeat;
        m_Btn_Repert.Setup(Row.m_ConsumeItem, Row.m_ConsumeNumArray[_type]);
    }

    private IEnumerator End()
    {
        if (!AppManager.Audio.IsPlayBGM())
        {
            AppManager.Audio.StopJingle();
            AppManager.Audio.PlayBGM(null);
        }

        m_Btn_Node.Active = PostEffect.Enabled = false;
        m_Animator.SetBool("leave", true);
        _endAction();
        yield return Wait.Until(() => m_Animator.GetBool("end"));
        Node.Destroy();
    }

    private void Report()
    {
        var price = Row.m_ConsumeNumArray[_type];
        if (price > 0)
        {
            Analytics.LogItemUse(Row.m_ConsumeItem, price, "gacha");
        }

        Analytics.LogEvent(
            AppConfig.ANALYTICS_EVENT_GACHA_LOT, ("id", Row.m_GachaID), ("name", Row.m_Title_JP), ("num", Row.GetGachaNum(_type)));
        foreach (var unit in _serverTask.m_RewardList.Where(reward => reward.IsUnit_New).Select(reward => reward.GetUnitParam()).OfType<M_UNIT_PARAM>())
        {
            Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_CHARACTER_GET, ("id", unit.m_UnitID), ("name", unit.m_Name_JP));
        }
    }
}
