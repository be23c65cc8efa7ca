using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Downloads missing asset bundles.</content>
public sealed partial class Scene_LoginTitle
{
    private const float Kilo = 1024;

    public Node m_LoadMeter;
    public Picture m_LoadingBar;
    public Label m_LoadingText;
    public MessageTips m_MessageTips;

    public Title_LoadBackGround m_AssetLoadBG;

    private bool _assetBundleOnly;
    private bool _assetBundleStream;
    private float _loadingSize;
    private string _loadingSizeFormat = "";

    public void LoadAssetBundle()
    {
        ClearStatus();
        ChangeGroup(eGroup.LOAD);
        _step = eStep.ASSET_LOAD_READY;
    }

    private void ExecDownload()
    {
        switch (_step)
        {
            case eStep.DOWNLOAD_START when !AppManager.Instance.IsFade():
                LoadAssetBundle();
                break;
            case eStep.ASSET_LOAD_READY when ContentInMaking.Current is { } rest:
                FollowMaking(rest);
                break;
            case eStep.ASSET_LOAD_READY:
                // The catalogue may not tell sizes.
                if (AssetBundleSystem.IsComplete())
                {
                    _step = eStep.START_GAME;
                    break;
                }

                _step = eStep.ASSET_LOAD_WAIT;
                var size = SetLoadingSize(AssetBundleSystem.GetNotExistsAssetBundleSize());
                AnnounceDownload(size, () => _step = eStep.ASSET_LOAD_START);
                break;
            case eStep.ASSET_LOAD_START:
                _step = eStep.ASSET_LOAD_WAIT;
                m_AssetLoadBG.Start_First(_assetBundleStream);
                StartDownload();
                break;
            case eStep.ASSET_LOAD_END:
                EndLoadingMeter();
                m_MessageTips.PopMessage();
                _step = eStep.START_GAME;
                break;
        }
    }

    /// <summary>Shows the progress while the rest of the game's content is being built, then checks for its bundles.</summary>
    private void FollowMaking(ContentInMaking rest)
    {
        if (!rest.IsOver)
        {
            if (!m_LoadMeter.Active)
            {
                ShowWaiting("mesStart_Making");
            }

            SetLoadingMeter(rest.Progress);
            return;
        }

        ClearStatus();
        EndLoadingMeter();
        _step = eStep.ASSET_LOAD_WAIT;
        if (rest.Fault is { } fault)
        {
            var (text, detail) = rest.LackingSpace is > 0 and var size
                ? ("mesStart_DiskFull", SetLoadingSize(size))
                : rest.IsKilled ? ("mesStart_MemoryShort", "")
                : ("mesStart_Making_Failed", fault);
            ContentInMaking.Begin();
            ShowAndReStart(M_MESSAGE_MULTI_DICT.GetText(text, detail));
            return;
        }

        ContentInMaking.End();
        AssetBundleSystem.CheckAllAssetBundleVersion(
            _ =>
            {
                CheckAssetBundle();
                _step = eStep.ASSET_LOAD_READY;
            },
            FailDownload,
            _ => { });
    }

    /// <summary>
    /// Removes bundles that this player doesn't need from the list of missing ones, and decides whether to wait for the download or to play
    /// during it.
    /// </summary>
    private void CheckAssetBundle()
    {
        if (!AppDateTime.HasOpened("mesAssetBundle_NX5"))
        {
            AssetBundleSystem.SetNotExistFile_Invalid(AppConfig.ASSET_BUNDLE_SCENARIO_NX5);
        }

        AssetBundleSystem.SetNotExistFile_Invalid(
            AppPlayerPrefs.Data.m_Option_UnitBandle ? AppConfig.ASSET_BUNDLE_UNIT_LOW : AppConfig.ASSET_BUNDLE_UNIT_HIGH);

        _assetBundleStream = !AssetBundleSystem.IsComplete()
            && User.m_T_USER_PROFILE.m_TutorialFlag != 0
            && AssetBundleSystem.IsAssetStreamBundleCheck();
    }

    /// <summary>Copies on the player's own machine need no announcement.</summary>
    private void AnnounceDownload(string size, Action start)
    {
        if (AppConfig.IsOwnServer)
        {
            start();
            return;
        }

        var text = M_MESSAGE_MULTI_DICT.GetText(_assetBundleStream ? "mesStart_DataDownload_Background" : "mesStart_DataDownload", size);
        AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, text, start);
    }

    /// <summary>Returns a size as text, and makes the progress bar use the same unit.</summary>
    private string SetLoadingSize(long bytes)
    {
        if (bytes == 0)
        {
            // The catalogue tells no sizes, so the bar shows only its percentage.
            _loadingSizeFormat = "";
            return "? MB";
        }

        var (unit, digits, measure) = bytes > Kilo * Kilo ? (Kilo * Kilo, "0.0", "MB")
            : bytes > Kilo ? (Kilo, "0.0", "KB")
            : (Kilo, "0.000", "KB");
        _loadingSize = bytes / unit;
        _loadingSizeFormat = $"({{0:{digits}}}/{{1:{digits}}} {measure})";
        return _loadingSize.ToString(digits, CultureInfo.InvariantCulture) + " " + measure;
    }

    private void StartDownload()
    {
        if (_assetBundleStream)
        {
            AssetBundleSystem.AssetStreamBundleVersion(EndDownload, FailDownload);
            return;
        }

        m_MessageTips.PushMessage();
        AssetBundleSystem.DownloadAllAssetBundleVersion(
            multi: true, new DownloadReports(EndDownload, FailDownload, m_MessageLabel.SetText, SetLoadingMeter));
    }

    private void EndDownload(string text)
    {
        Log.Info(text);
        _step = eStep.ASSET_LOAD_END;
    }

    private void FailDownload(string text)
    {
        Log.Warning(text);
        var missing = AssetBundleSystem.GetNotExistsAssetBundleSize();
        _errorMessage = Folders.FreeSpace < missing
            ? M_MESSAGE_MULTI_DICT.GetText("mesStart_DiskFull", SetLoadingSize(missing))
            : ServerTrouble.Describe(AppConfigError.MakeErrorCode("L", 2));
        ShowAndReStart(_errorMessage);
    }

    private void SetLoadingMeter(float progress)
    {
        m_LoadMeter.Active = true;
        m_LoadingBar.Fill = progress;
        m_LoadingText.Text = _loadingSizeFormat.Length == 0
            ? string.Create(CultureInfo.InvariantCulture, $"{progress * 100:F2}%")
            : (int)(progress * 100) + " % " + TextFormat.Fill(_loadingSizeFormat, _loadingSize * progress, _loadingSize);
    }

    private void EndLoadingMeter() => m_LoadMeter.Active = false;
}
