using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class AppManagerTests : IDisposable
{
    private readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_scene_started_directly_is_replaced_by_the_boot_but_its_manager_stays()
    {
        _game.Start("MenuCube");

        Assert.Equal("Boot", _game.Manager.GetSceneName());
        Assert.Same(_game.World.Permanent, _game.Manager.Node.Scene);
    }

    [Fact]
    public void A_second_copy_in_a_loaded_scene_never_starts()
    {
        _game.Start();
        var first = _game.Manager;
        var server = AppManager.Server;
        _game.Manager.ChangeScene("LoginTitle", loadingInfo: true);
        _game.Until(() => _game.Manager.GetSceneName() == "LoginTitle");
        _game.Frames(3);

        Assert.Same(first, _game.Manager);
        Assert.Same(server, AppManager.Server);
        Assert.Single(_game.World.FindAll<AppManager>(inactiveToo: true));
        Assert.Single(_game.World.FindAll<AppServerUtil>(inactiveToo: true));
        Assert.Single(_game.World.FindAll<SoundPlayer>(inactiveToo: true), p => p.Group == SoundGroup.Music);
    }

    [Fact]
    public void An_error_window_can_be_tapped_above_click_mask_and_curtain()
    {
        _game.Start();
        _game.Manager.PushClickMask(_game.Manager);
        Assert.Equal(1, _game.Manager.GetFadeAlpha());

        _game.Manager.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, "trouble", eRecoveryMode.NONE);
        _game.Run(1);
        _game.TapOK();
        _game.Run(1);

        Assert.False(_game.Manager.IsPopupMessage());
        Assert.True(_game.Manager.IsClickMask());
    }

    [Theory]
    [InlineData(3, "mesErr_x000003")]
    [InlineData(1_000_002, "mesErr_x000002")]
    [InlineData(999, "mesErr_x000000")]
    public void A_refusal_has_a_text_whatever_its_number(int code, string text)
    {
        _game.Start();
        _game.Manager.ErrorCodeMessage(code);
        _game.Frames(2);
        Assert.Equal(M_MESSAGE_MULTI_DICT.GetText(text), _game.Manager.m_PopupNode.GetBelow<Menu_MessagePopup>().m_Message.Text);
    }

    [Fact]
    public void Tips_tell_when_power_doubles()
    {
        _game.Start();
        var tips = _game.Manager.m_MessageTips;
        tips.PushMessage();
        var shown = new HashSet<string>();
        for (var i = 0; i < 500; i++)
        {
            shown.Add(tips.m_Text.Text);
            tips.Click_Next();
        }

        Assert.Contains(shown, tip => tip.Contains(AppDateTime.GetDuration((int)BattleContext.DoublePowerTime), StringComparison.Ordinal));
        Assert.DoesNotContain(shown, tip => tip.Contains('{'));
    }

    [Fact]
    public void An_address_without_a_browser_is_shown_and_copied()
    {
        const string address = "https://quillmoor.example/news";
        _game.Start();
        Util.OpenOutside = _ => throw new System.ComponentModel.Win32Exception();
        Util.OpenWeb(address);
        _game.Run(1);

        Assert.Contains(address, _game.Manager.m_PopupNode.GetBelow<Menu_MessagePopup>().m_Message.Text);
        Assert.Equal(address, Devices.Keyboard.Clipboard.Text);
    }

    [Fact]
    public void The_click_mask_blocks_taps_until_all_release_it()
    {
        var taps = 0;
        _game.With("Boot", () =>
        {
            var button = new Node("button") { Size = Vector2.One };
            button.Add<TapArea>();
            button.Add<Taps>().On(PointerEventKind.Click, _ => taps++);
        }).StartOpen();

        _game.Manager.PushClickMask(_game.Manager);
        _game.Manager.PushClickMask(_game.Manager);
        _game.Manager.PopClickMask(_game.Manager);
        _game.Tap(Vector2.Zero);
        Assert.Equal(0, taps);

        _game.Manager.PopClickMask(_game.Manager);
        _game.Manager.PopClickMask(_game.Manager);
        _game.Tap(Vector2.Zero);
        Assert.Equal(1, taps);

        var window = new Node("window").Add<TapArea>();
        _game.Manager.PushClickMask(window);
        window.Node.Destroy();
        _game.Frames();
        Assert.False(_game.Manager.IsClickMask());
    }

    [Fact]
    public void A_fade_can_reverse_midway()
    {
        _game.StartOpen();
        _game.Manager.FadeOut(0.3f);
        _game.Run(0.2);
        var before = _game.Manager.GetFadeAlpha();
        _game.Manager.FadeOut(10);
        _game.Frames();
        var after = _game.Manager.GetFadeAlpha();
        _game.Manager.FadeIn(0.3f);
        _game.Frames();
        var back = _game.Manager.GetFadeAlpha();
        _game.Run(0.4);

        Assert.InRange(before, 0.4f, 0.7f);
        Assert.InRange(after, before + 0.05f, 0.9f);
        Assert.InRange(back, after - 0.05f, after);
        Assert.False(_game.Manager.IsFade());
        Assert.False(_game.Manager.IsLoadingGroup());
    }

    [Fact]
    public void A_tap_shows_brief_sparks_and_a_drag_leaves_a_trail()
    {
        _game.StartOpen();
        var sparks = _game.Manager.m_EffectLayer;
        _game.Tap(new Vector2(1, 2));
        _game.Frames();
        Assert.Equal(new Vector3(1, 2, 0), Assert.Single(sparks.Children).Position, (a, b) => Vector3.Distance(a, b) < 0.02f);

        _game.Run(1);
        Assert.Empty(sparks.Children);

        _game.Manager.ClickEffectEnable = false;
        _game.Manager.ClickEffectOneShot(Vector2.Zero);
        _game.Manager.ClickEffect(Vector2.Zero);
        Assert.Single(sparks.Children);

        _game.Manager.DragEffect(Vector2.Zero, Vector2.UnitX, -90);
        Assert.Single(sparks.Children);
        _game.Manager.ClickEffectEnable = true;
        _game.Manager.DragEffect(Vector2.Zero, Vector2.UnitX, -90);
        var trail = sparks.Children[^1];
        _game.Run(0.3);
        Assert.InRange(trail.Position.X, 0.3f, 0.8f);
        _game.Run(1);
        Assert.Empty(sparks.Children);
    }

    [Theory]
    [InlineData("logo_XX_XX", "logo_en_en")]
    [InlineData("logo", "logo")]
    public void File_names_take_the_players_language(string name, string english) =>
        Assert.Equal(english, AppManager.GetLanguageFileReplace(Records.eLanguage.EN, name));

    [Fact]
    public void Account_calls_name_the_games_service_user_once_signed_in()
    {
        _game.Start();
        AppManager.SocialServices.Service = new KnownPlayer();
        foreach (var expected in new[] { null, "games-7" })
        {
            AppManager.UserData.SingUp();
            Assert.Equal(expected, AppManager.UserData.m_LastTask.GetParam().GetValueOrDefault(Records.AppConfigParam.SOCIAL_ID));
            AppManager.SocialServices.Login(isForceLogin: false, null);
        }

        AppManager.Server.TaskClear();
    }
}
