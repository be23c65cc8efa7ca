namespace Quillmoor.Game;

public sealed partial class AppManager
{
    private string _backScene = BootScene;

    /// <summary>Returns to the scene in which the last change of scenes began.</summary>
    public void BackScene() => LoadLevel(_backScene, FADE_DEF_TIME, loadingInfo: true);
}
