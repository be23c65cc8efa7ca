using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Scene controllers, changes of scene and the back key.</summary>
public sealed class SceneTests : IDisposable
{
    private readonly GameWorld _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scene_is_updated_once_it_is_set_up_and_visible(bool skipsFade)
    {
        Scene_Test scene = null;
        _game.With("LoginTitle", () => (scene = new Node("scene").Add<Scene_Test>()).m_FadeSkipFlag = skipsFade).Start();
        _game.World.LoadScene("LoginTitle");
        _game.Frames(5);
        Assert.Equal((4, 0), (scene.InitCalls, scene.ExecCalls));

        // The back key has no effect yet.
        _game.Manager.SetAndroidBackEnable(true);
        _game.PressBack();
        Assert.Equal(0, scene.BackCalls);
        Assert.True(_game.Manager.m_BackKeyUnable.Node.Active);

        scene.IsReady = true;
        _game.Frames(3);
        Assert.Equal(skipsFade ? 1 : 0, scene.ExecCalls);
        _game.Until(() => scene.ExecCalls > 0);
        Assert.Equal(skipsFade ? 1 : 0, _game.Manager.GetFadeAlpha());

        _game.PressBack();
        Assert.Equal(1, scene.BackCalls);
    }

    [Fact]
    public void While_a_scene_loads_other_changes_are_refused_but_a_restart_is_kept()
    {
        var made = new List<string>();
        foreach (var name in new[] { "MenuCube", "Battle", "Boot" })
        {
            _game.With(name, () => made.Add(name));
        }

        _game.Start();
        _game.Manager.ChangeScene("MenuCube", loadingInfo: true);
        _game.Manager.ChangeScene("MenuCube", loadingInfo: true);
        _game.Manager.ChangeScene("Battle", loadingInfo: true);
        _game.Run(0.1);
        _game.Manager.ReStart();
        _game.Until(() => made.Count == 3);
        _game.Run(2);

        Assert.Equal(["Boot", "MenuCube", "Boot"], made);
        Assert.Equal(1, _game.Manager.GetFadeAlpha());
    }

    [Fact]
    public void Back_leads_to_the_scene_before()
    {
        _game.Start();
        foreach (var scene in new[] { "MenuCube", "Scenario" })
        {
            _game.Manager.ChangeScene(scene, loadingInfo: true);
            _game.Until(() => _game.Manager.GetSceneName() == scene);
        }

        _game.Manager.BackScene();
        _game.Until(() => _game.Manager.GetSceneName() == "MenuCube");
    }

    [Fact]
    public void The_next_scene_shows_the_sparks_of_taps_again()
    {
        _game.StartOpen();
        _game.Manager.ClickEffectEnable = false;
        _game.Manager.ChangeScene("MenuCube", loadingInfo: true);
        _game.Until(() => _game.Manager.GetSceneName() == "MenuCube");
        _game.Frames(2);
        Assert.True(_game.Manager.ClickEffectEnable);
    }

    [Theory]
    [InlineData("can't be read")]
    [InlineData("can't be made")]
    public void A_scene_that_fails_to_load_is_reported_and_the_game_restarts(string fault)
    {
        _game.With("Battle", () => throw new InvalidDataException("Something in it is damaged.")).Start();
        _game.UnreadableScene = fault == "can't be read" ? "Battle" : null;
        _game.Manager.ChangeScene("Battle", loadingInfo: true);
        _game.Until(_game.Manager.IsPopupMessage);
        Assert.Contains(fault, Assert.Single(_game.TakeErrors()));

        _game.Run(1);
        _game.UnreadableScene = null;
        var boots = 0;
        _game.With("Boot", () => boots++);
        _game.TapOK();
        _game.Until(() => boots == 1);
    }

    [Theory]
    [InlineData(typeof(Scene_Faulty))]
    [InlineData(typeof(Scene_BreaksOff))]
    [InlineData(typeof(Menu_Faulty))]
    public void A_scene_that_keeps_failing_is_reported_once_and_restarts(Type faulty)
    {
        var boots = 0;
        _game.Start();
        _game.With("Boot", () => boots++).With("MenuCube", () => new Node("faulty").Add((Component)Activator.CreateInstance(faulty)));
        _game.Manager.PushClickMask(_game.Manager);
        _game.Manager.ChangeScene("MenuCube", loadingInfo: true);
        _game.Until(_game.Manager.IsPopupMessage);
        _game.Run(2);

        Assert.Contains("It fails.", Assert.Single(_game.TakeErrors()));
        Assert.Equal((false, 0), (_game.Manager.IsClickMask(), _game.Manager.GetFadeAlpha()));
        _game.Tap(Assert.Single(_game.Manager.m_PopupNode.Children).FindDeep("Btn_OK_Page"));
        _game.Until(() => boots == 1);
    }

    [Fact]
    public void The_back_key_goes_to_the_latest_living_listener()
    {
        _game.StartOpen();
        var heard = "";
        Node Listen(string name, bool answers)
        {
            var node = new Node(name);
            _game.Manager.PushAndroidBackFunc(new AndroidBackFunc(node, () =>
            {
                heard += name;
                return answers;
            }));
            return node;
        }

        Listen("a", answers: true);
        var silent = Listen("b", answers: false);
        var gone = Listen("c", answers: true);
        _game.PressBack();
        Assert.Equal("", heard);

        _game.Manager.SetAndroidBackEnable(true);
        _game.PressBack();
        gone.Destroy();
        _game.PressBack();
        Assert.Equal("cb", heard);
        Assert.True(_game.Manager.m_BackKeyUnable.Node.Active);

        _game.Manager.PopAndroidBackFunc(silent);
        _game.PressBack();
        Assert.Equal("cba", heard);
        _game.Run(0.7);
        Assert.False(_game.Manager.m_BackKeyUnable.Node.Active);
    }

    [Fact]
    public void Signs_above_all_scenes_follow_a_change_of_the_language()
    {
        _game.StartOpen();
        foreach (var language in new[] { eLanguage.EN, eLanguage.JP })
        {
            _game.Manager.Language = language;
            _game.PressBack();
            Assert.Equal(M_MESSAGE_MULTI_DICT.GetText("mesCom_BackKeyUnable"), _game.Manager.m_BackKeyUnable.Node.FindBelow<Label>().Text);

            _game.Manager.SetTaskLoading(true);
            _game.Manager.SetWifiLow(true);
            _game.Frames(2);
            Assert.Equal(
                M_MESSAGE_MULTI_DICT.GetText("mesCom_WeakNetwork"), _game.Manager.m_TaskLoading.m_Wifi_Low.FindBelow<Label>().Text);
            _game.Manager.SetTaskLoading(false);
        }
    }

    [Theory]
    [InlineData(1, "Btn_Update")]
    [InlineData(2, "Btn_OK_Page")]
    [InlineData(3, "Btn_OK_Page")]
    [InlineData(99, null)]
    public void Another_version_or_new_data_stops_the_scene_with_one_message(int signal, string button)
    {
        Scene_Test scene = null;
        _game.With("LoginTitle", () => scene = new Node("scene").Add<Scene_Test>()).Start();
        _game.World.LoadScene("LoginTitle");
        _game.Frames(2);
        Assert.False(scene.CheckUpdateCashCtrl());

        AppServerUtil.gUpdate_CASH_CTRL = signal;
        Assert.True(scene.CheckUpdateCashCtrl() && scene.CheckUpdateCashCtrl());
        _game.Run(1);

        Assert.Equal(button is null ? 0 : 1, _game.Manager.m_PopupNode.Children.Count);
        Assert.True(button is null || _game.Manager.m_PopupNode.FindDeep(button).ActiveInTree);
    }

    private sealed class Scene_Test : SingletonSceneBase<Scene_Test>
    {
        public bool IsReady { get; set; }

        public int InitCalls { get; private set; }

        public int ExecCalls { get; private set; }

        public int BackCalls { get; private set; }

        public override bool InitScene()
        {
            InitCalls++;
            return IsReady;
        }

        public override void ExecScene() => ExecCalls++;

        public override bool AndroidBack()
        {
            BackCalls++;
            return true;
        }
    }

    private sealed class Scene_Faulty : SingletonSceneBase<Scene_Faulty>
    {
        public override bool InitScene() => throw new InvalidDataException("It fails.");
    }

    private sealed class Scene_BreaksOff : SingletonSceneBase<Scene_BreaksOff>
    {
        private Routine _setUp;

        public override bool InitScene() => IsThrough(_setUp ??= Run(SetUp()));

        private static IEnumerator SetUp()
        {
            yield return null;
            throw new InvalidDataException("It fails.");
        }
    }

    private sealed class Menu_Faulty : Menu_PopupWindowBase
    {
        protected override void OnStep() => throw new InvalidDataException("It fails.");
    }
}
