using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Streams a file into the local store: first under a temporary name, then in its place. Two downloaders with the same temporary name must
/// not run at once, so give each use its own.
/// </summary>
public sealed class AssetBundleFileDownloader(string temporaryName = "qm.tmp")
{
    private string _temporaryFile = temporaryName;

    /// <summary>The running or last transfer, to be polled.</summary>
    public WebTransfer www { get; private set; }

    public void SetTempFileName(string name) => _temporaryFile = name;

    public string GetTempFileName() => AssetBundleSystemUtility.GetFullPathName(_temporaryFile);

    public void Request(string fromUrl, string toPath)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(toPath));
        www = Web.GetToFile(fromUrl, toPath);
    }

    public void RequestTemp(string fromUrl) => Request(fromUrl, GetTempFileName());

    /// <summary>Waits for the end of the transfer; whoever stops waiting stops the transfer.</summary>
    /// <param name="eachFrame">Called while it runs.</param>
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
