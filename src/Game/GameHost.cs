using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Sets up the game: its files, settings and scenes in a new world. Drawing and frame rate are up to the caller.</summary>
public sealed class GameHost
{
    /// <param name="findBundle">Finds bundles elsewhere than in the player's store.</param>
    public GameHost(Func<string, IFiles?>? findBundle = null)
    {
        TemplateTypes.Register(typeof(GameHost).Assembly);
        var resources = Path.Combine(Folders.Packaged, "resources");
        GameStyle.Apply(Path.Combine(resources, "Fonts"));
        BuiltInAssets.Current = new BuiltInAssets(new FolderFiles(resources), findBundle ?? AssetBundleSystem.Find);
        AppPlayerPrefs.UseStore(new KeyValueStore(Folders.Settings));

        // Templates look up their texts when they are created, so the language has to be set before.
        RecordContext.Language = AppPlayerPrefs.Language;
        ScreenCalls.ShowClassUp = Menu_AutoClassUpWindow.Create;
        ScreenCalls.RevealUnit = (parent, reward) => Menu_GachaUnit.Create(parent, reward, rewardMode: true);
        World = new World { SceneSource = new TemplateScenes(BuiltInAssets.Current.Templates) };
    }

    public World World { get; }

    /// <summary>Starts with a scene; the boot scene always runs first.</summary>
    public void Start(string scene = nameof(AppManager.eScene.Boot)) => World.LoadScene(scene);
}
