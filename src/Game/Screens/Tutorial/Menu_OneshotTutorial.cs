using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Shows hints that explain a place on the player's first visit after the tutorial. Several hints are shown one after the other.
/// </summary>
public sealed class Menu_OneshotTutorial : Component, IHoldsPlayer
{
    /// <summary>Indexed by <see cref="EMessageType"/>.</summary>
    private static readonly string[] Messages =
    [
        "mesTutorial_OneShot_Team_001",
        "mesTutorial_OneShot_Team_002",
        "mesTutorial_OneShot_Team_003",
        "mesTutorial_OneShot_Story_001",
        "mesTutorial_OneShot_Gacha_001",
        "mesTutorial_OneShot_Shop_001",
        "mesTutorial_OneShot_Friend_001",
        "mesTutorial_OneShot_Friend_002",
        "mesTutorial_OneShot_Ranking_001",
        "mesTutorial_OneShot_Quest_001",
        "mesTutorial_OneShot_Special_001",
        "mesTutorial_OneShot_Chara_001",
        "mesTutorial_OneShot_Emblem_001",
        "mesTutorial_OneShot_Profile_001",
        "mesTutorial_OneShot_Profile_002",
        "mesTutorial_OneShot_Profile_003",
        "mesTutorial_OneShot_Correlations_001",
        "mesTutorial_OneShot_Presentbox_001",
        "mesTutorial_OneShot_Options_001",
        "mesTutorial_OneShot_RankUp_001",
        "mesTutorial_OneShot_RankUp_002",
    ];

    private static Queue<(EMessageType Kind, Node? Place)> _messages = new();

    /// <summary>The window that shows the hints; may already be destroyed.</summary>
    private static Node? _window;

    private Menu_TutorialCommon _commonObject;

    /// <summary>Shows a hint unless the player has seen it. Some places have further hints for later visits.</summary>
    /// <param name="place">What the hint explains; it may be above the home's windows. Null for the home itself.</param>
    public static void Create(EMessageType kind, Node? place = null)
    {
        var profile = AppManager.UserData.m_T_USER_PROFILE;
        if (profile.m_TutorialFlag != 0 || !Scene_MenuCube.IsInstance)
        {
            return;
        }

        for (EMessageType? wanted = kind; wanted is { } hint; wanted = Next(hint))
        {
            if ((profile.m_OneshotTutorialFlag & (1 << (int)hint)) == 0)
            {
                _messages.Enqueue((hint, place));
                AppManager.UserData.SendOneshotTutorialFlag((int)hint);
                break;
            }
        }

        if (_messages.Count > 0 && !_window.IsAlive())
        {
            var window = Scene_MenuCube.Instance.PopupCreate(nameof(Menu_Tutorial));
            _window = window;
            if (place?.IsWithin(AppManager.GetPopupNode) == true)
            {
                Util.SetParentAndLayer(window, AppManager.GetPopupNode);
            }

            window.Get<Menu_OneshotTutorial>().Setup();
        }
    }

    /// <summary>Discards waiting hints, which belong to the previous player.</summary>
    public static void Forget() => _messages = new Queue<(EMessageType Kind, Node? Place)>();

    protected override void OnStart() => ShowNext();

    protected override void OnStep()
    {
        if (_commonObject.IsDispMessage())
        {
            return;
        }

        if (_messages.Count > 0)
        {
            _commonObject.EndCommon();
            ShowNext();
            return;
        }

        _commonObject.Leave();
    }

    private static EMessageType? Next(EMessageType seen) => seen switch
    {
        EMessageType.eTeam001 or EMessageType.eTeam002 or EMessageType.eFriend001 or EMessageType.eProfile001 => seen + 1,
        _ => null,
    };

    private void Setup()
    {
        Enabled = true;
        _commonObject = Node.Get<Menu_TutorialCommon>();
        _commonObject.Setup();

        // The back key must not skip a hint.
        AppManager.Instance.PushAndroidBackFunc(new AndroidBackFunc(Node, () => false));
    }

    private void ShowNext()
    {
        var (kind, place) = _messages.Dequeue();
        _commonObject.StartCommon(skip: null);
        if (ShownPlace.Of(Subject(kind, place)) is { } shown)
        {
            _commonObject.SetBlackMask_Layer(shown);
        }

        _commonObject.PlayMessage(Messages[(int)kind] + (kind == EMessageType.eProfile001 && Deployment.IsPrivate ? "_Own" : ""));
    }

    /// <summary>The node that a hint is about, if it can be highlighted.</summary>
    private static Node? Subject(EMessageType kind, Node? place) => kind switch
    {
        EMessageType.eTeam002 => Scene_MenuCube.Instance.GetMenuTeam().m_Deck_Dropdown.Node,
        EMessageType.eTeam003 => Scene_MenuCube.Instance.GetMenuTeam().Node.FindDeep("LeadersBoard"),
        EMessageType.eQuest001 or EMessageType.ePresentBox001 or EMessageType.eOption001 => FirstRow(place),
        _ => null,
    };

    /// <summary>Of the window's visible list; null if that is empty or closed.</summary>
    private static Node? FirstRow(Node? window) => !window.IsAlive() ? null
        : window.AllBelow<ScrollView>().FirstOrDefault(list => list.Node.ActiveInTree)?
            .Content.Children.Where(row => row.Active).MaxBy(row => row.LocalPosition.Y);
}
