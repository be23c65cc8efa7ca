using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>The few things that are done with textures on the graphics card.</summary>
internal static unsafe class Textures
{
    /// <summary>Keeps pictures that are drawn a little smaller sharp, instead of taking the next smaller level too soon.</summary>
    private const float SharpBias = -0.4f;

    public static uint Create(GL gl, int width, int height, int levels, bool repeats)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        for (var i = 0; i < levels; i++)
        {
            gl.TexImage2D(TextureTarget.Texture2D, i, InternalFormat.Rgba8, (uint)Math.Max(1, width >> i), (uint)Math.Max(1, height >> i), 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }

        var wrap = (int)(repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, levels - 1);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(levels > 1 ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, SharpBias);
        return texture;
    }

    public static void Upload(GL gl, uint texture, int level, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexSubImage2D(TextureTarget.Texture2D, level, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    /// <summary>A sampler that knows no smaller levels: all that art at about its own size needs, and much quicker without a card.</summary>
    public static uint CreateQuickSampler(GL gl)
    {
        var sampler = gl.GenSampler();
        gl.SamplerParameter(sampler, GLEnum.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.SamplerParameter(sampler, GLEnum.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.SamplerParameter(sampler, GLEnum.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.SamplerParameter(sampler, GLEnum.TextureMinFilter, (int)TextureMinFilter.Linear);
        return sampler;
    }

    /// <summary>Half the size, each pixel the mean of four. Odd last rows and columns are dropped.</summary>
    public static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var result = new byte[halfWidth * halfHeight * 4];
        var (right, below) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            for (var x = 0; x < halfWidth; x++)
            {
                var from = ((y * 2 * width) + (x * 2)) * 4;
                var to = ((y * halfWidth) + x) * 4;
                for (var i = 0; i < 4; i++)
                {
                    var sum = pixels[from + i] + pixels[from + right + i] + pixels[from + below + i] + pixels[from + below + right + i];
                    result[to + i] = (byte)((sum + 2) / 4);
                }
            }
        }

        return result;
    }
}
