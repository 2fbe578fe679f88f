using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>A compiled shader with the places of its properties.</summary>
sealed class Shader
{
    readonly GL _gl;
    readonly uint _program;
    readonly int _viewX;
    readonly int _viewY;
    readonly int _standsAlone;
    readonly (string Name, int Place, UniformType Type)[] _properties;

    public Shader(GL gl, string name, string vertexText, string fragmentText)
    {
        _gl = gl;
        var vertex = Compile(ShaderType.VertexShader, name, vertexText);
        var fragment = Compile(ShaderType.FragmentShader, name, fragmentText);
        _program = gl.CreateProgram();
        gl.AttachShader(_program, vertex);
        gl.AttachShader(_program, fragment);
        gl.LinkProgram(_program);
        if (gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"Shader '{name}': {gl.GetProgramInfoLog(_program)}");
        }
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);

        _viewX = gl.GetUniformLocation(_program, "viewX");
        _viewY = gl.GetUniformLocation(_program, "viewY");
        _standsAlone = gl.GetUniformLocation(_program, "standsAlone");
        _properties = FindProperties();
        gl.UseProgram(_program);
        gl.Uniform1(gl.GetUniformLocation(_program, "pages"), Renderer.PageUnit);
        gl.Uniform1(gl.GetUniformLocation(_program, "alone"), Renderer.AloneUnit);
    }

    public void Use(in Matrix3x2 view, bool standsAlone, Material? material)
    {
        _gl.UseProgram(_program);
        _gl.Uniform3(_viewX, view.M11, view.M21, view.M31);
        _gl.Uniform3(_viewY, view.M12, view.M22, view.M32);
        _gl.Uniform1(_standsAlone, standsAlone ? 1 : 0);
        foreach (var (name, place, type) in _properties)
        {
            var value = material!.Get(name);
            switch (type)
            {
                case UniformType.Float: _gl.Uniform1(place, value.X); break;
                case UniformType.FloatVec2: _gl.Uniform2(place, value.X, value.Y); break;
                default: _gl.Uniform4(place, value); break;
            }
        }
    }

    // By convention the properties of materials begin with "_"; the rest belongs to the renderer.
    (string, int, UniformType)[] FindProperties()
    {
        var found = new List<(string, int, UniformType)>();
        var count = _gl.GetProgram(_program, ProgramPropertyARB.ActiveUniforms);
        for (var i = 0u; i < count; i++)
        {
            var name = _gl.GetActiveUniform(_program, i, out _, out var type);
            if (name.StartsWith('_'))
            {
                found.Add((name, _gl.GetUniformLocation(_program, name), type));
            }
        }
        return [.. found];
    }

    uint Compile(ShaderType type, string name, string text)
    {
        var shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, text);
        _gl.CompileShader(shader);
        if (_gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
        {
            throw new InvalidOperationException($"Shader '{name}': {_gl.GetShaderInfoLog(shader)}");
        }
        return shader;
    }
}
