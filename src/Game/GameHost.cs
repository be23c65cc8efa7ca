using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Puts the game together: its files, settings and scenes on a new world. What draws it, and how fast, is up to the caller.
/// </summary>
public sealed class GameHost
{
    /// <param name="findBundle">Where bundles come from, if not from the player's store.</param>
    public GameHost(Func<string, IFiles> findBundle = null)
    {
        TemplateTypes.Register(typeof(GameHost).Assembly);
        var resources = Path.Combine(Folders.Packaged, "resources");
        GameStyle.Apply(Path.Combine(resources, "Fonts"));
        BuiltInAssets.Current = new BuiltInAssets(new FolderFiles(resources), findBundle ?? AssetBundleSystem.Find);
        AppPlayerPrefs.UseStore(new KeyValueStore(Folders.Settings));

        // Templates look their texts up when they are made, so this comes before the first of them.
        RecordContext.Language = AppPlayerPrefs.Language;
        ScreenCalls.ShowClassUp = Menu_AutoClassUpWindow.Create;
        ScreenCalls.RevealUnit = (parent, reward) => Menu_GachaUnit.Create(parent, reward, rewardMode: true);
        World = new World { SceneSource = new TemplateScenes(BuiltInAssets.Current.Templates) };
    }

    public World World { get; }

    /// <summary>Begins with a scene; the boot scene comes first in any case.</summary>
    public void Start(string scene = nameof(AppManager.eScene.Boot)) => World.LoadScene(scene);
}
