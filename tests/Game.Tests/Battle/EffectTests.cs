using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>All effects of the bundle "effect", created as in battles.</summary>
public sealed class EffectTests : IDisposable
{
    /// <summary>These last as long as the skill that moves them, and end with it.</summary>
    private static readonly string[] Flying = ["shot_", "wave_", "line_", "UI_star_"];

    private readonly GameWorld _game = new GameWorld().StartOpen();

    public EffectTests() => AppManager.AssetBundleSystem.UseFolder(Path.Combine(Folders.Packaged, "..", "bundles"));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Effects_end_alone_or_when_the_battle_ends_them()
    {
        var effects = Directory.GetFiles(Path.Combine(Folders.FindUp("content"), "templates", "effect"))
            .Select(Path.GetFileNameWithoutExtension)
            .Where(name => !Flying.Any(name.StartsWith))
            .Select(name => AppManager.Resource.Scene_Effect(name))
            .ToList();
        effects.ForEach(effect => effect.GetOrAdd<Effect_Script>());
        _game.Run(3);

        var lasting = effects.Where(effect => effect.Find<Animator>()?.Has("end") == true).ToList();
        Assert.Equal(lasting.Select(e => e.Name), effects.Where(effect => effect.IsAlive()).Select(e => e.Name));

        lasting.ForEach(effect => effect.Get<Animator>().SetBool("end", true));
        _game.Run(0.5);
        Assert.DoesNotContain(lasting, effect => effect.IsAlive());
    }
}
