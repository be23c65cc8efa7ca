using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The panel of a chance battle: before the battle it shows the opponent and the stakes, and afterwards the outcome. Its animation runs
/// both parts; the battle scene starts them.
/// </summary>
[UsesAnimation("UI_event_chance01a", Sets = "type result_win result_lose wait tap SE_mute", Awaits = "end wait")]
public sealed class Event_Chance_Bounus : Component
{
    private const string PictureFile = "qm_chance_battle.png";
    private const int WindowsForDuels = 4;
    private const int Windows = 10;

    public Node m_TapScreen;
    public Image_Change m_Window;
    public Picture m_Announce;
    public Label m_Title;
    public Label m_Bonus;

    /// <summary>The opponent: a player's first card, or a boss.</summary>
    public Picture m_Enemy;

    /// <summary>The picture of a linked account, shown in place of the unit once it has been downloaded.</summary>
    public Picture m_Portrait;

    public PlayerMark m_Human;
    public Label m_TacName;
    public BossMark m_Boss;

    public ChanceReward m_Stake;
    public ChanceReward m_Prize;

    /// <summary>Text for a unit that was won.</summary>
    public Label m_GetText;

    /// <summary>The player's units that celebrate.</summary>
    public Picture[] m_Friends = [];

    private M_CHANCE_SYSTEM _chance;
    private Action? _tapped;

    public Animator m_MainAnimator => Node.Get<Animator>();

    /// <summary>Whether the player has seen the reward, or has skipped the animation.</summary>
    public bool IsTapped { get; private set; }

    private int AnimationType => _chance.IsTeam ? 2 : 1;

    public static Event_Chance_Bounus Create(Node root, M_CHANCE_SYSTEM chance)
    {
        var panel = Scene_Battle.Open("UI_event_chance01a", root).Get<Event_Chance_Bounus>();
        panel.Setup(chance);
        return panel;
    }

    public void SetHuman(BattleSeat player)
    {
        ShowEnemy((player.Units.ElementAtOrDefault(Battle_Player.MainUnits) ?? player.Units[0]).ID);
        m_Human.Node.Active = true;
        m_Human.Setup(player.EmblemID, player.Name, player.PictureURL);
        if (player.EmblemID == AppConfig.TWITTER_EMBLEM_ID && Deployment.Current.SocialService.HasPicture(player.PictureURL))
        {
            m_Portrait.Node.Active = true;
            m_Portrait.Node.Get<Image_DownloderToMaterial>().Request400x400(player.PictureURL);
        }

        if (M_TAC_NAME_LIST.Instance.FindID(player.TacNameID) is { } title)
        {
            m_TacName.Node.Active = true;
            m_TacName.Text = title.GetName();
        }
    }

    public void SetBoss(BossInfo boss)
    {
        ShowEnemy(boss.ID);
        m_Boss.Node.Active = true;
        m_Boss.Setup(boss);
    }

    /// <summary>Starts the opening; the animation sets its flag at the end.</summary>
    public void PlayStart(bool isMuted = false)
    {
        Node.Active = true;
        m_MainAnimator.SetBool("SE_mute", isMuted);
        m_MainAnimator.SetInt("type", AnimationType);
    }

    /// <param name="isPaid">Whether the server gives the reward. It pays nothing for some victories, such as very quick ones.</param>
    /// <param name="friends">Ids of the player's units.</param>
    /// <param name="tapped">Called for each tap.</param>
    public void PlayResult(GameData.eBattleResult result, bool isPaid, IEnumerable<int> friends, Action tapped)
    {
        var isWon = result == GameData.eBattleResult.WIN;
        _tapped = tapped;
        m_Title.Text = Text("mesChance_Battle_{0:D2}_03");
        var (type, id, count) = isWon || _chance.m_LoseTypeArray.Length == 0
            ? Reward(_chance.m_WinTypeArray, _chance.m_WinIDArray, _chance.m_WinNumArray)
            : Reward(_chance.m_LoseTypeArray, _chance.m_LoseIDArray, _chance.m_LoseNumArray);
        count = isPaid && (isWon || _chance.m_LoseTypeArray.Length > 0) ? count : 0;
        m_Prize.SetReward(type, id, count);
        m_GetText.Text = type == eApplyType.UNIT && count > 0 && M_UNIT_PARAM_DICT.Instance.Find(id) is { } unit
            ? M_MESSAGE_MULTI_DICT.GetText("mesChance_Battle_06_01", unit.GetName(), count)
            : "";
        foreach (var (picture, friend) in m_Friends.Zip(friends))
        {
            picture.Sprite = AppManager.Resource.LoadUnitPict(friend, 0);
        }

        Node.Active = true;
        m_TapScreen.Active = true;
        m_MainAnimator.ByHand = false;
        m_MainAnimator.SetBool(isWon ? "result_win" : "result_lose", true);
    }

    /// <summary>While the panel waits, taps go to the other windows.</summary>
    public void SetWait(bool enable)
    {
        m_MainAnimator.SetBool("wait", enable);
        m_TapScreen.Active = !enable;
    }

    public bool IsWait() => m_MainAnimator.GetBool("wait");

    public void TapResult()
    {
        IsTapped = true;
        m_MainAnimator.SetBool("tap", true);
    }

    public void Stop() => Node.Active = false;

    public void ClickTap() => _tapped?.Invoke();

    public void ClickTweet()
    {
        if (AppManager.UserData.UpdateDynamicLink_ChanceBattle())
        {
            AppManager.Server.AwaitUserData(this, Post);
        }
        else
        {
            Post();
        }
    }

    protected override void OnStep() => m_Enemy.Enabled = m_Portrait.Sprite is null;

    private void Setup(M_CHANCE_SYSTEM chance)
    {
        _chance = chance;
        m_Window.ChangeIndex((chance.m_ChanceValue % Windows) + (chance.IsTeam ? WindowsForDuels : 0));
        m_Announce.Sprite = AppManager.Resource.LoadSprite_Single(
            eCacheType.Global, string.Create(CultureInfo.InvariantCulture, $"event/chance_{(int)chance.m_ChanceType:D4}_XX"));
        m_Title.Text = Text("mesChance_Battle_{0:D2}_01");
        m_Bonus.Text = Text("mesChance_Battle_{0:D2}_02");
        var (type, id, count) = Reward(chance.m_WinTypeArray, chance.m_WinIDArray, chance.m_WinNumArray);
        m_Stake.SetReward(type, id, count);
        Node.Active = false;
    }

    private void Post() => TweetComponent.Begin(
        Node,
        string.Create(CultureInfo.InvariantCulture, $"mesFriend_Tweet_PostMessage_Chance_{(int)_chance.m_ChanceType:D3}"),
        AppManager.UserData.m_DynamicLink_ChanceBattle,
        PictureFile);

    private string Text(string label) => M_MESSAGE_MULTI_DICT.GetText(string.Format(CultureInfo.InvariantCulture, label, AnimationType));

    private void ShowEnemy(int unitID)
    {
        var place = M_CHANCE_CHAR_DICT.Instance.Find(unitID) ?? new M_CHANCE_CHAR();
        m_Enemy.Sprite = AppManager.Resource.LoadUnitPict(unitID, 0);
        m_Enemy.Node.LocalPosition = new Vector3(place.m_PosX, place.m_PosY, 0);
        m_Enemy.Node.LocalScale = new Vector3(place.m_Scl, place.m_Scl, 1);
    }

    /// <summary>The first reward is the main one.</summary>
    private static (eApplyType Type, int ID, int Count) Reward(eApplyType[] types, int[] ids, int[] counts) =>
        types.Length > 0 && ids.Length > 0 && counts.Length > 0 ? (types[0], ids[0], counts[0]) : (eApplyType.NONE, 0, 0);
}
