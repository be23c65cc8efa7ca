/*
 * Passes the holes of a mask to the hole shader: a place, a texture area and a texture unit for
 * each. The constructor ties each shape sampler to its unit, after which Cut just changes uniforms
 * and bindings, once Use has made the program current.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Draws a shape with up to four soft holes, each with its own texture.</summary>
internal sealed class HoleProgram : ShapeProgram
{
    public const int Most = 4;

    private readonly int[] _places = new int[Most];
    private readonly int[] _texels = new int[Most];

    public HoleProgram(GL gl)
        : base(gl, Shaders.WithHoles)
    {
        gl.UseProgram(Program);
        for (var i = 0; i < Most; i++)
        {
            _places[i] = gl.GetUniformLocation(Program, $"places[{i}]");
            _texels[i] = gl.GetUniformLocation(Program, $"texels[{i}]");
            gl.Uniform1(gl.GetUniformLocation(Program, $"shape{i}"), i + 1);
        }
    }

    /// <summary>Sets the holes. The program must be in use.</summary>
    public void Cut(HoleCuts holes, TexturePages pages)
    {
        for (var i = 0; i < Most; i++)
        {
            if (i >= holes.Open.Count || pages.Find(holes.Open[i].Shape, opposing: false) is not { } slot)
            {
                // A zero scale makes the shader take nothing away, so an unused place can keep its
                // old texture bound.
                Gl.Uniform4(_places[i], Vector4.Zero);
                continue;
            }

            var place = holes.Open[i].Place;
            // The inverse size lets the shader map a hole to 0..1: with centre 50 and width 20, a
            // spot at 40 gives (40 - 50) / 20 + 0.5 = 0.
            Gl.Uniform4(_places[i], new Vector4(place.Centre, 1 / place.Size.X, 1 / place.Size.Y));
            Gl.Uniform4(_texels[i], new Vector4(slot.Texels.Min, slot.Texels.Size.X, slot.Texels.Size.Y));
            Gl.ActiveTexture(TextureUnit.Texture1 + i);
            Gl.BindTexture(TextureTarget.Texture2D, slot.Texture);
        }

        // The loop leaves a higher unit active, while the picture's sampler reads unit 0.
        Gl.ActiveTexture(TextureUnit.Texture0);
    }
}
