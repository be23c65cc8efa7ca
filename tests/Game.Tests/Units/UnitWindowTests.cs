using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The information in a unit's window.</summary>
public sealed class UnitWindowTests : OfflineGameTests
{
    [Theory]
    [InlineData(60, "Acorn", "Acorn")]
    [InlineData(48, "", "Pebble")]
    [InlineData(20, "", "")]
    public void Skills_name_the_units_they_summon(int unit, string byTap, string byAbility)
    {
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new T_UNIT_DATA { m_UnitID = unit, m_ClassID = 2 }));
        Assert.Equal((byTap, byAbility), (Called(window.m_Info_Skill), Called(window.m_Extra_Info)));

        static string Called(Menu_Profile_UnitSkill skill) => skill.m_Called.Node.Active ? skill.m_Called.m_Name.Text.Split("  ")[0] : "";
    }

    [Fact]
    public void Values_may_name_a_called_unit_and_be_more_than_fit()
    {
        var window = OpenWindow<Menu_Profile_UnitWindow>(home =>
        {
            M_UNIT_PTN_STATUS_LIST.Instance.FindID(1).m_Data += "\n46:m_TapSkillSubUnitID\n9:m_AttackDamageRange\n12:m_SkillReactionTime";
            home.PopProfileUnit(new JumpWords(["60", "2"]));
        });
        Assert.StartsWith("Summons  Acorn", window.m_Called.m_Name.Text, StringComparison.Ordinal);
        var list = window.m_Tabs.m_Pages[2].FindBelow<ScrollView>();
        Assert.True(list.Content.Size.Y > list.Node.Size.Y);
    }

    [Theory]
    [InlineData(1, 0, Menu_Profile_UnitWindow.StatusTab)]
    [InlineData(20, 0, 0)]
    [InlineData(20, 4, Menu_Profile_UnitWindow.StatusTab)]
    public void Pages_that_a_unit_doesnt_have_give_way_to_its_values(int unit, int asked, int page)
    {
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new JumpWords([$"{unit}", $"{asked}"])));
        Assert.Equal(page, window.m_Tabs.Current);
    }

    /// <summary>No letter is cut off or scrolls, in both languages.</summary>
    [Fact]
    public void Short_skill_texts_fit_where_they_are_shown()
    {
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new JumpWords(["20", "0"])));
        var line = window.m_SkillLines.Node.GetBelow<Menu_Profile_UnitStatus>().m_Title;
        var team = Home.GetMenuTeam();
        team.m_UnitStatus.Open(team.Node.FindBelow<Menu_Team_Unit>());
        var ticker = team.m_UnitStatus.m_SkillText;
        var units = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values;
        Assert.All(units.SelectMany(unit => new[] { unit.m_TapSkill_ShortInfo_JP, unit.m_TapSkill_ShortInfo_EN }), text =>
        {
            ticker.SetText(text);
            Assert.True(ticker.Node.Size.X <= ticker.Node.Parent.Size.X && ticker.Node.Size.Y <= ticker.Node.Parent.Size.Y);
            Assert.True(IsWhole(text));
        });
        Assert.All(units.SelectMany(unit => new[] { unit.m_Ability_ShortInfo_JP, unit.m_Ability_ShortInfo_EN }), text => Assert.True(IsWhole(text)));

        bool IsWhole(string text)
        {
            line.Text = text;
            return line.Overrun == Vector2.Zero && !line.BreaksWords;
        }
    }

    [Fact]
    public void A_unit_without_a_profile_shows_its_values_and_no_empty_page()
    {
        OpenHome();
        M_UNIT_PROFILE_DICT.Instance.Clear();
        RecordContext.SendTask = task =>
        {
            task.Response(new RESPONSE_STATUS(), "{}", AppManager.UserData);
            return true;
        };
        Home.PopProfileUnit(new JumpWords(["10", "3"]));
        Run(1);
        var window = Home.GetPopupNode().FindBelow<Menu_Profile_UnitWindow>();
        Assert.Equal(Menu_Profile_UnitWindow.StatusTab, window.m_Tabs.Current);
        Assert.Equal([false, true, true, false], window.m_Tabs.Tabs.Select(tab => tab.Get<Picture>().TakesTaps));
    }

    [Theory]
    [InlineData("38:tap\n2:m_AttackPower", "")]
    [InlineData("", "13:ability\n2:m_AttackPower")]
    public void A_story_needs_no_level_a_skill_no_name_and_an_ability_no_skill(string skill, string ability)
    {
        const int boar = 20;
        OpenHome();
        M_UNIT_PROFILE_DICT.Instance.Clear();
        M_UNIT_PROFILE_DICT.Instance.Add(new M_UNIT_PROFILE
        {
            m_UnitID = boar, m_OpenText_1_EN = "Once upon a time", m_TapSkill_StatusTable = skill, m_Ability01_StatusTable = ability,
        });
        Home.PopProfileUnit(new JumpWords([$"{boar}", "0"]));
        Run(1);
        var window = Home.GetPopupNode().FindBelow<Menu_Profile_UnitWindow>();
        Assert.Equal((0, "Once upon a time"), (window.m_Tabs.Current, window.m_TextProfile.Text));
    }

    [Fact]
    public void Drawings_need_no_story()
    {
        const int boar = 20;
        OpenHome();
        M_UNIT_PROFILE_DICT.Instance.Clear();
        M_UNIT_PROFILE_DICT.Instance.Add(new M_UNIT_PROFILE { m_UnitID = boar, m_OpenPict_2_Level = 5 });
        Home.PopProfileUnit(new JumpWords([$"{boar}", "3"]));
        Run(1);
        Assert.Equal(3, Home.GetPopupNode().FindBelow<Menu_Profile_UnitWindow>().m_Tabs.Current);
    }

    /// <summary>Also for a unit that the player doesn't own.</summary>
    [Theory]
    [InlineData(20)]
    [InlineData(47)]
    public void A_units_motto_opens_its_story(int unit)
    {
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new JumpWords([$"{unit}", "2"])));
        _game.Tap("Appeal");
        Run(0.5);
        Assert.Equal(3, window.m_Tabs.Current);
    }

    [Fact]
    public void Locked_drawings_say_when_they_open()
    {
        const int boar = 20;
        var window = OpenWindow<Menu_Profile_UnitWindow>(home =>
        {
            AppManager.UserData.FindHaveUnitID(boar).m_Level = 5;
            home.PopProfileUnit(new JumpWords([$"{boar}", "3"]));
        });
        Assert.Equal([true, true, false], window.m_Icon.Select(drawing => drawing.IsOpen));
        window.ClickPopupDesign(2);
        Assert.Single(Home.GetPopupNode().Children);
        window.ClickPopupDesign(1);
        Assert.Equal(2, Home.GetPopupNode().Children.Count);
    }

    [Fact]
    public void Growth_unlocks_drawings_at_once()
    {
        const int boar = 20;
        var window = OpenWindow<Menu_Profile_UnitWindow>(home =>
        {
            AppManager.UserData.FindHaveUnitID(boar).m_Level = 1;
            home.PopProfileUnit(new JumpWords([$"{boar}", "3"]));
        });
        Assert.False(window.m_Icon[1].IsOpen);
        AppManager.UserData.FindHaveUnitID(boar).m_Level = 5;
        window.RefreshParameters();
        Assert.True(window.m_Icon[1].IsOpen);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(5, 1)]
    [InlineData(8, 2)]
    public void Feuds_are_shown_in_rows_of_five_and_the_window_adapts(int count, int rows)
    {
        const int hare = 10;
        OpenHome();
        var feuds = M_COMPATIBILITY_DICT.Instance.m_Unit;
        var own = feuds[hare];
        feuds[hare] = new[] { 17, 18, 19, 20, 22, 23, 24, 25 }.Take(count).ToDictionary(unit => unit, _ => 1.3f);
        var window = Home.PopupCreate<Menu_CharaDiagramWindow>();
        window.Setup(hare);
        feuds[hare] = own;
        Run(1);
        var places = window.m_IconNode.Node.Children.Where(feud => feud.Active).ToArray();
        Assert.Equal((count, rows), (places.Length, places.Select(feud => feud.LocalPosition.Y).Distinct().Count()));
        Assert.All(places, feud => AssertOnPaper(window, feud));
    }

    [Fact]
    public void Flicks_switch_units_unless_another_window_is_on_top()
    {
        var moves = new List<int>();
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.PopProfileUnit(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 2 }));
        window.SetSlideAction(moves.Add);
        var chart = Home.PopupCreate<Menu_FeatureDiagramWindow>();
        Run(1);
        Flick(-1);
        Assert.Empty(moves);
        chart.Node.Destroy();
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.YES_NO, "Download the film?");
        Run(1);
        Flick(-1);
        Assert.Empty(moves);
        AppManager.GetPopupNode.DestroyChildren();
        ScreenCalls.ShowUnit(new T_UNIT_DATA { m_UnitID = 23 });
        Run(1);
        Flick(-1);
        Assert.Empty(moves);
        AppManager.GetPopupNode.DestroyChildren();
        Flick(-1);
        Assert.Equal([1], moves);
    }

    /// <summary>Over the unit's picture, over a button, and below the window, before its values were ever shown.</summary>
    [Theory]
    [InlineData(-1.7f, 2.75f)]
    [InlineData(1.8f, -2.15f)]
    [InlineData(0, -6.4f)]
    public void Flicks_arent_taps(float x, float y)
    {
        var moves = new List<int>();
        var window = OpenWindow<Menu_Profile_UnitWindow>(home => home.Queue_Call("Pop:ProfileUnit:20:1"));
        window.SetSlideAction(moves.Add);
        Drag(OnScreen(new Vector2(x + 0.9f, y)), OnScreen(new Vector2(x - 0.9f, y)));
        Assert.Equal([1], moves);
    }

    private void Flick(int way) => Drag(OnScreen(new Vector2(-1.5f * way, 5)), OnScreen(new Vector2(1.5f * way, 5)));
}
