using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of several parallel download slots: downloads a bundle, verifies it, moves it into place and opens it.</summary>
public sealed class AssetBundle_Download
{
    public const int c_MaxFile = 4;

    private readonly AssetBundleFileDownloader _downloader = new();

    public enum eState
    {
        /// <summary>Downloaded, but the file couldn't be opened.</summary>
        OpenFailed = -3,

        /// <summary>The file doesn't match the catalogue.</summary>
        Damaged = -2,

        /// <summary>The response was missing or incomplete.</summary>
        NetworkFailed = -1,
        Running = 0,

        /// <summary>Stored and open; ready for the next bundle.</summary>
        Finished = 1,
        Idle = 2,
    }

    public AssetBundle_File m_abFile { get; private set; }

    public eState m_state { get; set; }

    public long m_loadSize { get; set; }

    public string? NetworkError => _downloader.www.NetworkError;

    public void Start(AssetBundle_File file, string urlTop)
    {
        m_abFile = file;
        m_state = eState.Running;
        m_loadSize = 0;
        _downloader.SetTempFileName(file._shortName + ".tmp");
        _downloader.RequestTemp($"{urlTop}{file.VersionedName}.bin");
    }

    public IEnumerator Dl_Start()
    {
        yield return _downloader.Wait(() => m_loadSize = _downloader.www.Downloaded);
        m_loadSize = _downloader.www.Downloaded;
        if (_downloader.www.NetworkError is not null)
        {
            m_state = eState.NetworkFailed;
            yield break;
        }

        var checking = Bundle.OpenAsync(_downloader.GetTempFileName(), m_abFile._crc);
        yield return Wait.Until(() => checking.IsCompleted);
        if (checking.Result is not { } whole)
        {
            m_state = eState.Damaged;
            yield break;
        }

        whole.Dispose();
        if (!_downloader.FinishTemp(m_abFile._fullName))
        {
            m_state = eState.OpenFailed;
            yield break;
        }

        var opening = Bundle.OpenAsync(m_abFile._fullName);
        yield return Wait.Until(() => opening.IsCompleted);
        m_abFile._handle = opening.Result;
        m_state = m_abFile._handle is null ? eState.OpenFailed : eState.Finished;
    }
}
