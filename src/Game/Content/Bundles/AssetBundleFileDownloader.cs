using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Downloads a file into the local store: first under a temporary name, then moved into place. Downloaders that run at the same time need
/// different temporary names.
/// </summary>
public sealed class AssetBundleFileDownloader(string temporaryName = "qm.tmp")
{
    private string _temporaryFile = temporaryName;

    /// <summary>The running or last transfer, for polling.</summary>
    public WebTransfer www { get; private set; }

    public void SetTempFileName(string name) => _temporaryFile = name;

    public string GetTempFileName() => AssetBundleSystemUtility.GetFullPathName(_temporaryFile);

    public void Request(string fromUrl, string toPath)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(toPath)!);
        www = Web.GetToFile(fromUrl, toPath);
    }

    public void RequestTemp(string fromUrl) => Request(fromUrl, GetTempFileName());

    /// <summary>Waits for the end of the transfer; cancelling the wait aborts the transfer.</summary>
    /// <param name="eachFrame">Called in every frame until then.</param>
    public IEnumerator Wait(Action eachFrame)
    {
        try
        {
            while (!www.IsDone)
            {
                yield return null;
                eachFrame();
            }
        }
        finally
        {
            www.Abort();
        }
    }

    public bool FinishTemp(string toPath) => AssetBundleSystemUtility.FileRename(GetTempFileName(), toPath);
}
