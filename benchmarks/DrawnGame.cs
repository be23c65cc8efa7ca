using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>The game in an invisible window that is drawn like any other.</summary>
internal sealed class DrawnGame : IDisposable
{
    private readonly GraphicsContext _context;

    public DrawnGame()
    {
        GraphicsContext.StartWithoutDisplay();
        _context = GraphicsContext.Shown("Benchmark", (int)ReferenceScreen.Width, (int)ReferenceScreen.Height);
        Game = new OfflineGame();
        Game.Start(eLanguage.EN);
    }

    public OfflineGame Game { get; }

    public void Draw() => _context.Renderer.Draw(Game.World, (int)ReferenceScreen.Width, (int)ReferenceScreen.Height);

    /// <summary>Returns only when the frame is finished.</summary>
    public void DrawToEnd()
    {
        Draw();
        _context.Renderer.Finish();
    }

    public void Dispose() => Game.Dispose();
}
