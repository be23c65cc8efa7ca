using System.Numerics;
using System.Runtime.InteropServices;
using Quillmoor.Engine;
using SDL;
using Silk.NET.OpenGL;

namespace Quillmoor.Benchmarks;

/// <summary>
/// Replays a recorded frame of the engine with plain graphics calls: copies the vertices into a buffer, then issues the draw calls. The
/// engine's additional time is its overhead.
/// </summary>
internal sealed unsafe class BareLoop
{
    private readonly GL _gl = GL.GetApi(name => SDL3.SDL_GL_GetProcAddress(name));
    private readonly Vertex[] _picture;
    private readonly Vertex[] _corners;
    private readonly Batch.Call[] _calls;
    private readonly uint[] _programs;
    private readonly uint _vertexArray;
    private readonly uint _vertexBuffer;

    public BareLoop(Batch batch)
    {
        _picture = batch.Vertices.ToArray();
        _corners = new Vertex[_picture.Length];
        _calls = batch.Calls.ToArray();
        _programs = [Link(Shaders.Plain), Link(Shaders.Changed), Link(Shaders.Dissolving)];
        _vertexArray = _gl.GenVertexArray();
        _vertexBuffer = _gl.GenBuffer();
        _gl.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        uint place = 0;
        foreach (var (field, size) in new[] { ("Place", 2), ("Texel", 2), ("Tint", 4), ("Flash", 4), ("Change", 4) })
        {
            var type = size == 2 ? VertexAttribPointerType.Float : VertexAttribPointerType.UnsignedByte;
            _gl.EnableVertexAttribArray(place);
            _gl.VertexAttribPointer(place++, size, type, size == 4, (uint)sizeof(Vertex), (void*)Marshal.OffsetOf<Vertex>(field));
        }

        _gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _gl.GenBuffer());
        var indices = Enumerable.Range(0, _picture.Length / 4).SelectMany(i => new[] { 0, 1, 2, 0, 2, 3 }.Select(k => (uint)((i * 4) + k)));
        _gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, indices.ToArray(), BufferUsageARB.StaticDraw);
    }

    public void Draw()
    {
        _gl.ClearColor(0, 0, 0, 1);
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        _gl.BindSampler(0, 0);
        for (var i = 0; i < _corners.Length; i++)
        {
            _corners[i] = _picture[i];
        }

        _gl.BindVertexArray(_vertexArray);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertexBuffer);
        _gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, _corners, BufferUsageARB.StreamDraw);
        for (var i = 0; i < _calls.Length; i++)
        {
            var end = i + 1 < _calls.Length ? _calls[i + 1].FirstQuad : _corners.Length / 4;
            _gl.UseProgram(_programs[(int)_calls[i].Kind]);
            _gl.BindTexture(TextureTarget.Texture2D, _calls[i].Texture);
            if (_calls[i].Mixes)
            {
                _gl.Enable(EnableCap.Blend);
            }
            else
            {
                _gl.Disable(EnableCap.Blend);
            }

            _gl.DrawElements(PrimitiveType.Triangles, (uint)(end - _calls[i].FirstQuad) * 6, DrawElementsType.UnsignedInt,
                (void*)(_calls[i].FirstQuad * 6 * sizeof(uint)));
        }
    }

    private uint Link(string fragment)
    {
        var program = _gl.CreateProgram();
        foreach (var (type, source) in new[] { (ShaderType.VertexShader, Shaders.Corners), (ShaderType.FragmentShader, fragment) })
        {
            var shader = _gl.CreateShader(type);
            _gl.ShaderSource(shader, source);
            _gl.CompileShader(shader);
            _gl.AttachShader(program, shader);
        }

        _gl.LinkProgram(program);
        _gl.UseProgram(program);
        _gl.Uniform4(_gl.GetUniformLocation(program, "view"),
            new Vector4(2 / ReferenceScreen.Width, 2 / ReferenceScreen.Height, -1, -1));
        return program;
    }
}
