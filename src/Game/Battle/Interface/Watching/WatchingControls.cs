using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Controls for spectators: both sides' cards, which can be folded away, and buttons to pause a replay and change its speed.
/// </summary>
public sealed class WatchingControls : Component
{
    private static readonly (float Speed, string Sign)[] Speeds = [(1, "x1"), (2, "x2"), (4, "x4"), (0.5f, "x0.5")];

    /// <summary>The information on the front side; players have their cards there.</summary>
    public Node m_FrontInfo;

    public Node m_BackInfo;
    public Image_Change m_FrontInfoOpenCloseBtn;
    public Image_Change m_BackInfoOpenCloseBtn;

    /// <summary>Cards and action power of all players, which are only known in a replay.</summary>
    public Battle_PlayerDeck[] m_Hands = [];

    /// <summary>The cards played so far, for spectators of a running battle.</summary>
    public Node[] m_DeckViews = [];
    public WatchDeck[] m_Decks = [];

    /// <summary>Which kind of unit beats which. The other side's cards would cover most of it.</summary>
    public Node m_Kinds;

    public Node m_BattleReplayMenu;
    public Image_Change m_Btn_Pause;
    public Label m_Btn_Speed;

    private int _battleSpeed;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    public void BattleFrontInfoOpenClose() => Open(m_FrontInfo, m_FrontInfoOpenCloseBtn, !m_FrontInfo.Active);

    public void BattleBackInfoOpenClose()
    {
        Open(m_BackInfo, m_BackInfoOpenCloseBtn, !m_BackInfo.Active);
        m_Kinds.Active = Scene.IsReplay || !m_BackInfo.Active;
    }

    public void BattlePauseButton() => Scene.ToggleHold(this);

    public void BattleSpeedButton()
    {
        _battleSpeed = (_battleSpeed + 1) % Speeds.Length;
        m_Btn_Speed.Text = Speeds[_battleSpeed].Sign;
        Scene.m_SimpleSyncManager.SetGameSpeed(Speeds[_battleSpeed].Speed);
    }

    /// <summary>Call this before the battle begins if there is no local player.</summary>
    public void Setup()
    {
        m_BattleReplayMenu.Active = Scene.IsReplay;
        Array.ForEach(m_Hands, hand => hand.Node.Parent!.Active = Scene.IsReplay && Scene.FindCardOwner(hand.m_IsNear, hand.m_Index) is not null);
        Array.ForEach(m_DeckViews, view => view.Active = !Scene.IsReplay);
        Array.ForEach(m_Decks, deck => deck.Setup(Scene));
        var isOtherSeen = Scene.IsWatchGame || Scene.FindCardOwner(isNear: false, index: 0) is not null;
        m_FrontInfoOpenCloseBtn.Node.Parent!.Active = true;
        m_BackInfoOpenCloseBtn.Node.Parent!.Active = isOtherSeen;
        Open(m_FrontInfo, m_FrontInfoOpenCloseBtn, true);
        Open(m_BackInfo, m_BackInfoOpenCloseBtn, Scene.IsReplay && isOtherSeen);
    }

    protected override void OnStep() => m_Btn_Pause.ChangeIndex(Scene.m_SimpleSyncManager?.IsPaused() == true ? 1 : 0);

    private static void Open(Node info, Image_Change sign, bool isOpen)
    {
        info.Active = isOpen;
        sign.ChangeIndex(isOpen ? 0 : 1);
    }
}
