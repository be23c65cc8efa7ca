using Newtonsoft.Json.Linq;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Players who don't wait for the answers of a slow server.</summary>
public sealed class LateAnswerTests : OfflineGameTests
{
    private const int FriendList = 1;

    private readonly Dictionary<object, (ServerAnswer Answer, double Arrival)> _onTheWay = [];

    /// <summary>The unit would have grown and been paid for without the player's knowledge, and the next step would be paid for as well.</summary>
    [Fact]
    public void A_notice_doesnt_lead_away_from_a_unit_that_is_about_to_grow()
    {
        OpenHome();
        var unit = AppManager.UserData.m_T_UNIT.First(one => CanGrow(one));
        var level = unit.m_Level;
        var page = Home.PopProfileUnit(unit);
        Run(1);
        page.ClickGrow((int)Menu_Profile_UnitWindow.eStepType.LEVEL_UP);
        Menu_ToastContent.Create(AppManager.GetPopupNode, [new Menu_ToastData { m_Message = "news", m_IsEnableGoButton = true }]);
        Run(1.5);
        BeLate(2);
        _game.Tap("Btn_Ok");
        Run(0.5);
        _game.Tap("Btn_Go");
        Run(3);
        Assert.Equal(level + 1, AppManager.UserData.FindHaveUnitID(unit.m_UnitID).m_Level);
        Assert.Null(Menu_FriendWindow.Opened);
    }

    [Fact]
    public void A_favourites_star_stays_lit_while_an_older_list_arrives()
    {
        var window = OpenFriendList();
        BeLate(2);
        Until(() => _onTheWay.Count > 0);
        window.Node.AllBelow<Menu_FriendListContent>().First(row => row.Node.ActiveInTree && !row.m_Star.Active).Click_Friend_Favorite();
        var favourites = Favourites();
        for (var moment = 0; moment < 40; moment++)
        {
            Run(0.3);
            Assert.Equal(favourites, Favourites());
        }

        int Favourites() => window.Circle.Friends.Count(one => one.m_T_FRIEND.m_Favorite != 0);
    }

    [Fact]
    public void Turning_many_pages_doesnt_hold_up_what_the_player_does_next()
    {
        const double patience = 4;
        var window = OpenFriendList();
        BeLate(1);
        foreach (var page in new[] { 2, 3, 0, 1, 2, 3, 0, FriendList })
        {
            window.m_TabMain.Turn(page);
            Run(0.3);
        }

        _game.Tap("Lists/Tab_3");
        Run(0.3);
        _game.Tap("Btn_Accept");
        Run(patience);
        Assert.False(AppManager.Instance.IsClickMask());
    }

    [Fact]
    public void Nobody_reads_that_nobody_is_here_beside_the_first_friend()
    {
        OpenHome();
        var (rules, isAlone) = (AppManager.Server.Rules, true);
        AppManager.Server.Rules = call => isAlone ? WithoutLists(rules(call)) : rules(call);
        Home.PopFriendWindow();
        var window = Menu_FriendWindow.Opened!;
        var nobody = ((Menu_FriendGroup_TimeLine)window.m_Groups[0]).m_Text_Nothing.Node;
        Until(() => nobody.Active);
        isAlone = false;
        BeLate(1);
        Until(() => window.Circle.Friends.Any());
        Assert.False(nobody.Active);
    }

    private static ServerAnswer WithoutLists(ServerAnswer answer)
    {
        if (answer is not { Data.Length: > 0 })
        {
            return answer;
        }

        var data = JObject.Parse(answer.Data);
        foreach (var list in data.PropertyValues().OfType<JArray>())
        {
            list.Clear();
        }

        return answer with { Data = data.ToString() };
    }

    private static bool CanGrow(T_UNIT_DATA unit)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(unit.Clone());
        return new GrowthStep(info, Menu_Profile_UnitWindow.eStepType.LEVEL_UP, AppManager.UserData) is { IsOffered: true, CanPay: true };
    }

    private Menu_FriendWindow OpenFriendList()
    {
        var window = OpenWindow<Menu_FriendWindow>(home => home.PopFriendWindow());
        window.m_TabMain.Turn(FriendList);
        Run(1);
        return window;
    }

    /// <summary>From now on the server does at once what it is asked, but its answers take some seconds.</summary>
    private void BeLate(double seconds)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            if (!_onTheWay.TryGetValue(call, out var late))
            {
                _onTheWay.Add(call, late = (rules(call), _game.World.Clock.Real + seconds));
            }

            return _game.World.Clock.Real >= late.Arrival && _onTheWay.Remove(call) ? late.Answer : null;
        };
    }
}
