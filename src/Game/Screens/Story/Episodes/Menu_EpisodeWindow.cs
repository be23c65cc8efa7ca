using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// An episode's window: the opponents, the player's deck, the rewards, and buttons to fight the battle, read the story, or clear the
/// episode without either.
/// </summary>
public sealed partial class Menu_EpisodeWindow : Menu_PopupWindowBase
{
    public Picture m_BG;
    public Picture m_King;

    /// <summary>The first boss, or the opposing king.</summary>
    public Picture m_Foe;

    public Label m_Title;
    public Label m_RecommendLv;
    public Label m_Conditions;
    public Label m_Perfect;

    /// <summary>Number of bosses.</summary>
    public Label m_EnemyBoss;

    public ShortList m_FirstClear;

    /// <summary>Shown when the player has already received the rewards of the first clear.</summary>
    public Node m_FirstGot;

    public ShortList m_EveryClear;
    public Node m_BtnStory;

    /// <summary>Shown until the episode is cleared; after that its story can be read again.</summary>
    public Node m_BtnStory_Lock;

    public Price_Turn m_CoinButton;

    /// <summary>Buttons to clear the episode without a battle, once and ten times.</summary>
    public Price_Turn[] m_EnergyButtons = [];

    private M_STORY_BATTLE _episode = new();
    private T_STORY_BATTLE.eState _state;
    private bool _isOpen;

    private static T_USER_DATA User => AppManager.UserData;

    private bool IsComplete => _state == T_STORY_BATTLE.eState.COMPLETE;

    private bool IsCleared => _state >= T_STORY_BATTLE.eState.CLEAR;

    public void Setup(int chapter, int episode) => Ask(new SERVER_TASK_EPISODE(chapter, episode), UpdateContent);

    public void Click_Story()
    {
        if (!IsCleared)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        Scene_MenuCube.Instance.PushBootMenu($"Pop:EpisodeWindow_QM:{_episode.m_Chapter}:{_episode.m_Episode}");
        Scene_Scenario.SetScenarioEpisode(
            SERVER_TASK_SCENARIO.OwnStory, _episode.m_Chapter, _episode.m_Episode, Scene_Scenario.WholeEpisode, "");
    }

    public void Click_Coin()
    {
        if (!_isOpen || !Scene_MenuCube.Instance.HasEnough(ITEM_ID.COIN, _episode.m_CoinNum))
        {
            return;
        }

        Scene_MenuCube.Instance.ClickStoryStart(_episode.m_Chapter, _episode.m_Episode, _episode.m_StageID, _selectDeckNo);
        Analytics.LogItemUse(ITEM_ID.COIN, _episode.m_CoinNum, "story");
    }

    /// <param name="type">0 clears it once, 1 ten times.</param>
    public void Click_Energy(int type)
    {
        if (!IsComplete)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        var question = type == 0 ? "mesEpsode_Quick_UseEnegyYesNo" : "mesEpsode_Quick10_UseEnegyYesNo";
        Scene_MenuCube.Instance.AskForEnergy(question, EnergyFor(type), () => StartQuickBattle(type));
    }

    private int EnergyFor(int type) => type == 0 ? _episode.m_EnergyNum : _episode.m_EnergyNum10;

    private void StartQuickBattle(int type) => Ask(new SERVER_TASK_QUICK(_episode.m_Chapter, _episode.m_Episode, type), answer =>
    {
        Analytics.LogItemUse(ITEM_ID.ENERGY, EnergyFor(type), "story");
        Scene_MenuCube.Instance.RefreshAll();
        if (answer.m_mainRewardData.Count > 0)
        {
            Scene_MenuCube.Instance.PopupCreate<Battle_ResultRewardWindow>().SetupAll(answer.m_mainRewardData, "mesBattle_Rewards_Title");
        }
    });

    private void UpdateContent(SERVER_TASK_EPISODE answer)
    {
        _episode = answer.m_M_STORY_BATTLE ?? _episode;
        _state = (T_STORY_BATTLE.eState)answer.m_T_STORY_BATTLE.m_EpisodeStateArray.ElementAtOrDefault(_episode.m_Episode - 1);
        _isOpen = _state != T_STORY_BATTLE.eState.LOCK || IsNextOnPath(answer.m_T_STORY_BATTLE);
        var stage = M_STORY_BATTLE_STAGE_DICT.Instance.Find(_episode.m_Chapter, _episode.m_Episode) ?? new M_STORY_BATTLE_STAGE();
        stage.Setup();

        m_Title.Text = _episode.GetTitle();
        m_Conditions.Text = RecordContext.Localized(_episode.m_Conditions_JP, _episode.m_Conditions_EN);
        m_Perfect.Text = M_MESSAGE_MULTI_DICT.GetText(
            IsComplete ? "mesEpsode_Mission_Perfect_3"
            : _episode.m_Chapter == 1 ? "mesEpsode_Mission_Perfect_1"
            : "mesEpsode_Mission_Perfect_2");
        m_BG.Sprite = AppManager.Resource.LoadScenarioSprite_QM(_episode.m_BG) ?? m_BG.Sprite;
        m_King.Sprite = AppManager.Resource.LoadUnitPict(User.GetMainUnitID(eMainUnit.King), 0);
        m_Foe.Sprite = AppManager.Resource.LoadUnitPict(stage.BOSS.Length > 0 ? stage.BOSS[0].ID : stage.KING.ID, 0);
        m_RecommendLv.Text = M_MESSAGE_MULTI_DICT.GetText("mesStory_Level", stage.GetRecommendLv());
        m_EnemyBoss.Node.Parent!.Active = stage.BOSS.Length > 0;
        m_EnemyBoss.Text = M_MESSAGE_MULTI_DICT.GetText("mesStory_Boss", stage.BOSS.Length);
        ShowDecks(answer.m_T_STORY_BATTLE.GetEpisodeDeck(_episode.m_Episode, AppManager.UserData), stage);
        ShowRewards(answer.m_ClearReward);

        Util.SetBtnEnable(m_BtnStory, IsCleared);
        m_BtnStory_Lock.Active = !IsCleared;
        m_CoinButton.Setup(ITEM_ID.COIN, _episode.m_CoinNum);
        m_CoinButton.SetOpen(_isOpen);
        foreach (var (type, button) in m_EnergyButtons.Index())
        {
            button.Setup(ITEM_ID.ENERGY, EnergyFor(type));
            button.SetOpen(IsComplete);
        }
    }

    /// <summary>As on the chapter's path, the next episode is open without the server's word, unless it needs story points.</summary>
    private bool IsNextOnPath(T_STORY_BATTLE progress) =>
        _episode.m_StoryPoint == 0
        && _episode.m_Chapter <= User.m_T_STORY_BATTLE.m_Chapter
        && _episode.m_Episode == progress.GetProgressEpisode();

    private void ShowRewards(List<M_REWARD_APPLY> everyClear)
    {
        _episode.JsonToArray();
        m_FirstGot.Active = IsCleared;
        var first = _episode.m_FirstTypeArray.Zip(_episode.m_FirstIDArray, _episode.m_FirstNumArray);
        m_FirstClear.Fill(first, (Small_Prize prize, (eApplyType Type, int ID, int Count) reward) =>
        {
            prize.Setup(reward.Type, reward.ID, reward.Count);
            prize.m_Icon.SetColor_OnOff(!IsCleared);
        });
        m_EveryClear.Fill(everyClear, (Small_Prize prize, M_REWARD_APPLY reward) =>
        {
            prize.Setup(reward.m_ApplyType, reward.m_ApplyID, reward.m_ApplyNum);
            prize.m_Count.Text = M_MESSAGE_MULTI_DICT.GetText("mesEpsode_RewardFrom", reward.m_ApplyNum);
            prize.m_Count.Enabled = true;
        });
    }
}
