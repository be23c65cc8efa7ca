using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>Helpers for textures on the GPU.</summary>
internal static unsafe class Textures
{
    /// <summary>Keeps slightly reduced images sharp by switching to the next mipmap level later.</summary>
    private const float SharpBias = -0.4f;

    public static uint Create(GL gl, int width, int height, int levels, bool repeats)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        var wrap = (int)(repeats ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, levels - 1);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(levels > 1 ? TextureMinFilter.LinearMipmapNearest : TextureMinFilter.Linear));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, SharpBias);

        // Drivers that know the number of levels allocate them all at once; others allocate again for the second.
        for (var i = 0; i < levels; i++)
        {
            gl.TexImage2D(TextureTarget.Texture2D, i, InternalFormat.Rgba8, (uint)Math.Max(1, width >> i), (uint)Math.Max(1, height >> i),
                0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }

        return texture;
    }

    /// <summary>Creates a framebuffer that draws into a texture, and binds it.</summary>
    public static uint CreateFramebuffer(GL gl, uint texture)
    {
        var framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, 0);
        return framebuffer;
    }

    public static void Upload(GL gl, uint texture, int level, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexSubImage2D(TextureTarget.Texture2D, level, x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    /// <summary>
    /// Creates a sampler without mipmaps: enough for sprites near their own size, and much faster without a GPU. 0 if the driver has none.
    /// </summary>
    public static uint CreateQuickSampler(GL gl)
    {
        if (!gl.IsExtensionPresent("GL_ARB_sampler_objects"))
        {
            return 0;
        }

        var sampler = gl.GenSampler();
        gl.SamplerParameter(sampler, GLEnum.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.SamplerParameter(sampler, GLEnum.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.SamplerParameter(sampler, GLEnum.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.SamplerParameter(sampler, GLEnum.TextureMinFilter, (int)TextureMinFilter.Linear);
        return sampler;
    }

    /// <summary>Halves an image, averaging four pixels each. Odd last rows and columns are dropped.</summary>
    /// <param name="result">May be the same memory as the pixels.</param>
    public static ReadOnlySpan<byte> Halve(ReadOnlySpan<byte> pixels, int width, int height, Span<byte> result)
    {
        var (halfWidth, halfHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        var from = MemoryMarshal.Cast<byte, uint>(pixels);
        var to = MemoryMarshal.Cast<byte, uint>(result);
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < halfHeight; y++)
        {
            var row = from[(y * 2 * width)..];
            for (var x = 0; x < halfWidth; x++)
            {
                var at = x * 2;
                to[(y * halfWidth) + x] = Mean(row[at], row[at + right], row[at + below], row[at + below + right]);
            }
        }

        return result[..(halfWidth * halfHeight * 4)];
    }

    /// <summary>Averages two of the four channels at a time: the gap between them holds the carry.</summary>
    private static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint EverySecond = 0x00FF00FF;
        const uint Half = 0x00020002;
        var even = (a & EverySecond) + (b & EverySecond) + (c & EverySecond) + (d & EverySecond) + Half;
        var odd = ((a >> 8) & EverySecond) + ((b >> 8) & EverySecond) + ((c >> 8) & EverySecond) + ((d >> 8) & EverySecond) + Half;
        return ((even >> 2) & EverySecond) | (((odd >> 2) & EverySecond) << 8);
    }
}
