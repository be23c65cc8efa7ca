using System.Collections;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Plays a film of a unit's tap skill, recorded in a battle. Films are downloaded on first use and cached.</summary>
public sealed class UnitFilm : Component
{
    private const double Megabyte = 1024 * 1024;

    /// <summary>Preview on the page: the film's first frame or, before the download, the fighting unit.</summary>
    public Menu_Profile_UnitWindow_SkillPic m_SkillPic;

    /// <summary>The film's frame, above the page that it belongs to.</summary>
    public Node m_SkillVideo;

    public FilmPlayer m_Player;

    /// <summary>Shown while the film is paused.</summary>
    public Node m_SkillPlay;

    /// <summary>Download progress.</summary>
    public Picture m_SkillLoad;

    private string _skillPicName;
    private bool _isLoading;

    private string LocalFile => AssetBundleSystemUtility.GetCachePath()
        + Convert.ToHexString(MD5.HashData(Encoding.Unicode.GetBytes(_skillPicName))) + ".mp4";

    public void Setup(int unitId)
    {
        _skillPicName = string.Create(CultureInfo.InvariantCulture, $"unit_{unitId:D6}_skill");
        m_SkillVideo.Active = m_SkillLoad.Node.Parent!.Active = false;
        m_SkillPic.Setup(unitId);
        if (File.Exists(LocalFile))
        {
            VideoPlayFirstFrame();
        }
    }

    public void ClickVideoPlay()
    {
        if (m_SkillVideo.Active || _isLoading)
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (File.Exists(LocalFile))
        {
            VideoPlay();
        }
        else
        {
            Run(Fetch());
        }
    }

    /// <summary>Pauses or resumes the film.</summary>
    public void ClickVideoStop()
    {
        m_SkillPlay.Active = m_Player.IsPlaying;
        if (m_Player.IsPlaying)
        {
            m_Player.Pause();
        }
        else
        {
            m_Player.Play();
        }
    }

    public void ClickVideoClose() => m_SkillVideo.Active = false;

    protected override void OnCreate() => m_Player.Ended += ClickVideoClose;

    /// <summary>Switching to another page also ends a download.</summary>
    protected override void OnDisable() => _isLoading = m_SkillVideo.Active = m_SkillLoad.Node.Parent!.Active = false;

    private IEnumerator Fetch()
    {
        _isLoading = true;
        var address = $"{AppConfig.cServerResource}movie/{_skillPicName}.mp4";
        var size = Web.Head(address);
        yield return Wait.Until(() => size.IsDone);
        if (!size.IsSuccess || size.Length <= 0)
        {
            Fail();
        }
        else if (Web.IsNear(address))
        {
            yield return Download(address, size.Length);
        }
        else
        {
            var question = M_MESSAGE_MULTI_DICT.GetText("messCstatus_TapSkillMovieDLYesNo", size.Length / Megabyte);
            var popup = AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.YES_NO, question, () => Run(Download(address, size.Length)));
            yield return Wait.While(popup.IsAlive);
        }

        _isLoading = m_SkillLoad.Node.ActiveInTree;
    }

    /// <summary>Only keeps a film that was downloaded completely.</summary>
    private IEnumerator Download(string address, long length)
    {
        var progress = m_SkillLoad.Node.Parent!;
        var file = new AssetBundleFileDownloader(_skillPicName);
        m_SkillLoad.Fill = 0;
        progress.Active = true;
        file.RequestTemp(address);
        yield return file.Wait(() => m_SkillLoad.Fill = file.www.Progress);
        progress.Active = _isLoading = false;
        if (file.www.IsSuccess && new FileInfo(file.GetTempFileName()).Length == length && file.FinishTemp(LocalFile))
        {
            VideoPlay();
        }
        else
        {
            Fail();
        }
    }

    private void VideoPlay()
    {
        if (!VideoPlayFirstFrame())
        {
            Fail();
            return;
        }

        m_SkillVideo.Active = true;
        m_SkillPlay.Active = false;
        m_Player.Play();
    }

    /// <returns>False for a damaged film, which is deleted and downloaded again the next time.</returns>
    private bool VideoPlayFirstFrame()
    {
        try
        {
            var film = Film.Read(File.ReadAllBytes(LocalFile));
            m_Player.Prepare(film);
            m_SkillPic.SetFilm(film.Picture(0).Whole);
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Warning($"The film of a skill can't be shown: {error.Message}");
            File.Delete(LocalFile);
            return false;
        }
    }

    private static void Fail() => AppManager.Instance.PopupMessage(
        Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("messCstatus_TapSkillMovieDLFail"));
}
