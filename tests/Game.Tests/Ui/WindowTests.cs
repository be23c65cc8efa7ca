using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public sealed class WindowTests : IDisposable
{
    private readonly GameWorld _game = new GameWorld().StartOpen();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_panel_can_be_opened_and_closed_repeatedly()
    {
        var panel = new Node("panel", _game.Manager.m_PopupNode) { Active = false };
        var back = panel.Add<Picture>();
        back.Tint = Rgba.White.WithAlpha(0.8f);
        var mask = new Node("UI_Mask", panel).Add<Picture>();
        var layer = new Node("layer", panel).Add<Picture>();
        var frame = new Node("frame", layer.Node) { LocalPosition = new Vector3(2, 1, 0) };
        var window = frame.Add<PresetAnimWindow>();

        foreach (var leave in new Action[]
                 {
                     () => window.ActiveClose(eResSE.SE_NUM), () => window.SlideClose(eResSE.SE_NUM, 1), () => window.AnimClose(eResSE.SE_NUM),
                 })
        {
            panel.Active = true;
            window.SetRoot(panel);
            window.ReStart();
            Assert.Equal((true, 0, 0), (mask.TakesTaps, back.Tint.A, frame.LocalScale.X));
            _game.Run(0.5);
            Assert.Equal((false, 0.8f, 1), (mask.TakesTaps, back.Tint.A, layer.Tint.A));
            Assert.Equal((new Vector3(2, 1, 0), Vector3.One), (frame.LocalPosition, frame.LocalScale));

            leave();
            _game.Frames(3);
            Assert.True(mask.TakesTaps);
            Assert.InRange(back.Tint.A, 0.1f, 0.7f);
            _game.Run(0.5);
            Assert.False(panel.Active);
        }
    }
}
