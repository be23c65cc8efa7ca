using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of the two pictures behind a page's text, with what drifts before it.</summary>
public sealed class BGTexture : Component
{
    public Picture img;

    /// <summary>Dust and light in the picture's air.</summary>
    public Particles dist;

    public float alpha
    {
        get => img.Tint.A;
        set => img.Tint = img.Tint.WithAlpha(value);
    }

    public Sprite mainTexture
    {
        get => img.Sprite;
        set => img.Sprite = value;
    }

    public float Zoom
    {
        get => img.Node.LocalScale.X;
        set => img.Node.LocalScale = new Vector3(value, value, 1);
    }

    /// <summary>What drifts there comes and goes with the picture, and a little later.</summary>
    /// <param name="opacity">Of the picture as it shows.</param>
    public void ModulateColor(float opacity)
    {
        foreach (ref var particle in dist.Living)
        {
            particle.Tint = Rgba.White.WithAlpha(opacity * opacity * opacity);
        }
    }
}
