using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Changes scenes: curtain, caches, loading and its progress.</content>
public sealed partial class AppManager
{
    private const string BootScene = nameof(eScene.Boot);

    private string _loadScene = BootScene;
    private string _startScene = nameof(eScene.MenuCube);
    private bool _restartWanted;

    public enum eScene
    {
        Boot = 0,
        LoginTitle = 1,
        MenuCube = 2,
        Battle = 3,
        Matching = 4,
        Scenario = 5,
    }

    public string GetSceneName() => World.ActiveScene.Name;

    public void ChangeScene(string scene, bool loadingInfo) => LoadLevel(scene, FADE_DEF_TIME, loadingInfo);

    public void ReloadScene() => LoadLevel(GetSceneName(), FADE_DEF_TIME, loadingInfo: true);

    /// <summary>Restarts the game at the boot scene.</summary>
    public void ReStart()
    {
        // An error window can be closed while another scene loads; the restart must not be lost then.
        _restartWanted = _loadScene.Length > 0 && _loadScene != BootScene;
        ChangeScene(BootScene, loadingInfo: true);
        _exec = eExec.QUERY;
        _queryStep = eQueryStep.BOOT_START;
    }

    /// <summary>Reloads the home, on the face that was shown last.</summary>
    public void GoHome()
    {
        _connectManager.Disconnect();
        RelayConnectManager.DeleteLastRoomData();
        m_Audio.StopJingle();
        if (Scene_MenuCube.IsInstance)
        {
            Scene_MenuCube.Instance.PushBootMenu("");
        }

        ChangeScene(nameof(eScene.MenuCube), loadingInfo: true);
    }

    /// <summary>Leaves the title for the requested scene, normally the home.</summary>
    public void StartGame()
    {
        ChangeScene(_startScene, loadingInfo: true);
        _startScene = nameof(eScene.MenuCube);
    }

    /// <summary>Changes the scene behind the curtain. Ignored while another one is loading.</summary>
    public void LoadLevel(string scene, float interval, bool loadingInfo)
    {
        if (_loadScene.Length > 0)
        {
            return;
        }

        ClearAndroidBackFunc();
        SetLoadingInfo(loadingInfo);
        _isGivenUp = false;
        (_loadScene, _backScene) = (scene, GetSceneName());
        WaitFontTimer.Reset();
        Run(ChangeTo(scene, interval));
    }

    /// <summary>If the program started in another scene, replaces that by the boot scene.</summary>
    private void StartAtBoot()
    {
        _loadScene = "";
        if (GetSceneName() != BootScene)
        {
            World.LoadScene(BootScene);
        }
    }

    private IEnumerator ChangeTo(string scene, float interval)
    {
        ShowLoadingMessage(scene);
        StartLoadingMeter();
        FadeOut(interval);
        _resource.ResetCache_Scene();
        yield return null;

        var load = World.LoadSceneAsync(scene);
        yield return null;
        yield return Wait.While(IsFade);
        if (_showsLoadingTips)
        {
            Tips_PushMessage();
        }

        yield return null;
        while (load.Progress < 0.9f)
        {
            SetLoadingMeter(load.Progress * ReadShare);
            yield return null;
        }

        SetLoadingMeter(ReadShare);
        yield return null;

        // Frees the old scene's memory before the new one is created.
        SystemMemory.GiveBack();
        yield return null;
        load.AllowActivation = true;
        _loadScene = "";
        yield return Wait.Until(() => load.IsDone || load.Error is not null);

        // A battle that broke off has left them disabled.
        ClickEffectEnable = true;
        if (_restartWanted)
        {
            _restartWanted = false;
            ReStart();
        }
        else if (load.Error is not null)
        {
            ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesErr_SceneUnreadable"), eRecoveryMode.RESET);
        }
        else
        {
            yield return FollowAssets();
        }
    }

    /// <summary>Shows how much of what the new scene needs has been loaded, until the curtain opens.</summary>
    private IEnumerator FollowAssets()
    {
        var (most, shown) = (0, CreatedShare);
        while (_loadScene.Length == 0 && _fading != eFade.IN && _fadeAlpha > 0)
        {
            var busy = AssetBundleSystem.GetBusyNum();
            most = Math.Max(most, busy);
            shown = busy == 0 ? shown : MathF.Max(shown, 1 - ((1 - CreatedShare) * busy / most));
            SetLoadingMeter(shown);
            yield return null;
        }
    }

    private void ShowLoadingMessage(string scene)
    {
        var isBattle = scene == nameof(eScene.Battle);
        var isAgainstPlayers = isBattle
            && m_GameData.Battle.Plan is null
            && m_GameData.Battle.Room.m_BattleType is not (eBattleType.PRACTICE or eBattleType.STORY or eBattleType.TUTORIAL);
        Load_Message(isAgainstPlayers ? "mesCom_Preparation" : "sys00000", waitFont: !isAgainstPlayers);
        _showsLoadingTips |= isBattle;
    }
}
