using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of the two layers for a page's picture, with particles in front of it.</summary>
public sealed class BGTexture : Component
{
    public Picture img;

    /// <summary>Dust and light in front of the picture.</summary>
    public Particles dist;

    public float alpha
    {
        get => img.Tint.A;
        set => img.Tint = img.Tint.WithAlpha(value);
    }

    public Sprite? mainTexture
    {
        get => img.Sprite;
        set => img.Sprite = value;
    }

    public float Zoom
    {
        get => img.Node.LocalScale.X;
        set => img.Node.LocalScale = new Vector3(value, value, 1);
    }

    /// <summary>Fades the particles with the picture, but keeps them fainter.</summary>
    /// <param name="opacity">The picture's current opacity.</param>
    public void ModulateColor(float opacity)
    {
        foreach (ref var particle in dist.Living)
        {
            particle.Tint = Rgba.White.WithAlpha(opacity * opacity * opacity);
        }
    }
}
