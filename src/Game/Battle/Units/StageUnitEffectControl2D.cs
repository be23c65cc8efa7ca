using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets animations tint a figure: each value is the opacity of its colour, from 0 to 1.</summary>
public sealed class StageUnitEffectControl2D : Component
{
    public Picture m_Picture;

    public float White { get; set; }

    public float Ink { get; set; }

    public float Gold { get; set; }

    protected override void OnLateStep()
    {
        var cover = MathF.Max(White, MathF.Max(Ink, Gold));
        m_Picture.Flash = cover <= 0
            ? Rgba.Clear
            : Rgba.Mix(Rgba.Mix(Rgba.White, new Rgba(0.23f, 0.13f, 0.25f), Ink / cover), new Rgba(1, 0.85f, 0.35f), Gold / cover) with { A = cover };
    }
}
