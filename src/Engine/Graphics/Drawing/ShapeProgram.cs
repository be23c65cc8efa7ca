using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>A compiled pair of shaders.</summary>
internal sealed class ShapeProgram
{
    private readonly GL _gl;
    private readonly uint _program;
    private readonly int _viewPlace;
    private Vector4 _view;

    public ShapeProgram(GL gl, string fragment)
    {
        _gl = gl;
        _program = gl.CreateProgram();
        var shaders = new[] { Compile(ShaderType.VertexShader, Shaders.Corners), Compile(ShaderType.FragmentShader, fragment) };
        foreach (var shader in shaders)
        {
            gl.AttachShader(_program, shader);
        }

        gl.LinkProgram(_program);
        if (gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"Shaders don't fit together: {gl.GetProgramInfoLog(_program)}");
        }

        foreach (var shader in shaders)
        {
            gl.DetachShader(_program, shader);
            gl.DeleteShader(shader);
        }

        _viewPlace = gl.GetUniformLocation(_program, "view");
    }

    public void Use(Vector4 view)
    {
        _gl.UseProgram(_program);
        if (_view != view)
        {
            _view = view;
            _gl.Uniform4(_viewPlace, view);
        }
    }

    private uint Compile(ShaderType type, string source)
    {
        var shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, source);
        _gl.CompileShader(shader);
        return _gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0
            ? shader
            : throw new InvalidOperationException($"A shader doesn't compile: {_gl.GetShaderInfoLog(shader)}");
    }
}
