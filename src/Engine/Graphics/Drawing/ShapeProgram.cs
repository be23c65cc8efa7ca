/*
 * Links the shared vertex shader with a given fragment shader and keeps the program for its
 * lifetime. The constructor needs a current graphics context and throws with the driver's log when
 * compiling or linking fails. Use must come before setting further uniforms, since these go to the
 * program in use.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>A compiled shader program.</summary>
internal class ShapeProgram
{
    private readonly int _viewPlace;
    private Vector4 _view;

    public ShapeProgram(GL gl, string fragment)
    {
        Gl = gl;
        Program = gl.CreateProgram();
        var shaders = new[] { Compile(ShaderType.VertexShader, Shaders.Corners), Compile(ShaderType.FragmentShader, fragment) };
        foreach (var shader in shaders)
        {
            gl.AttachShader(Program, shader);
        }

        foreach (var (place, input) in Shaders.Inputs.Index())
        {
            // Locations take effect at linking, so they are bound before it. Fixed numbers, place
            // 0 to change 4, let all programs share one vertex layout.
            gl.BindAttribLocation(Program, (uint)place, input);
        }

        gl.LinkProgram(Program);
        if (gl.GetProgram(Program, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"The shaders can't be linked: {gl.GetProgramInfoLog(Program)}");
        }

        // The linked program no longer needs its shader objects.
        foreach (var shader in shaders)
        {
            gl.DetachShader(Program, shader);
            gl.DeleteShader(shader);
        }

        _viewPlace = gl.GetUniformLocation(Program, "view");
    }

    protected GL Gl { get; }

    protected uint Program { get; }

    public void Use(Vector4 view)
    {
        Gl.UseProgram(Program);
        // A program keeps its uniforms while others are in use, so an unchanged view needn't be
        // sent again. Both sides start at zero.
        if (_view != view)
        {
            _view = view;
            Gl.Uniform4(_viewPlace, view);
        }
    }

    private uint Compile(ShaderType type, string source)
    {
        var shader = Gl.CreateShader(type);
        Gl.ShaderSource(shader, source);
        Gl.CompileShader(shader);
        return Gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0
            ? shader
            : throw new InvalidOperationException($"A shader doesn't compile: {Gl.GetShaderInfoLog(shader)}");
    }
}
