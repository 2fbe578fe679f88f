/*
 * Builds a program from a vertex and a fragment text and looks up its uniforms once, so that
 * drawing needs no search by name. Uniforms whose names begin with an underscore are filled from
 * the material, the others by the renderer. Use makes the program current and writes the values
 * for one draw call, so it has to run before each draw whose values differ. Texture units are
 * given out in the constructor and stay the same for the life of the program.
 */
using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>A compiled shader with the places of its properties.</summary>
internal sealed class Shader
{
    /// <param name="TextureUnit">Where the property's texture goes; 0 for a number.</param>
    private readonly record struct Property(string Name, int Place, UniformType Type, int TextureUnit);

    private readonly GL _gl;
    private readonly uint _program;
    private readonly int _viewX;
    private readonly int _viewY;
    private readonly int _standsAlone;
    private readonly int _window;
    private readonly int _corners;
    private readonly Property[] _properties;

    public Shader(GL gl, string name, string vertexText, string fragmentText)
    {
        _gl = gl;
        var vertex = Compile(ShaderType.VertexShader, name, vertexText);
        var fragment = Compile(ShaderType.FragmentShader, name, fragmentText);
        _program = gl.CreateProgram();
        gl.AttachShader(_program, vertex);
        gl.AttachShader(_program, fragment);
        gl.LinkProgram(_program);
        // A failed link raises no error by itself; the reason stands only in the program's log.
        if (gl.GetProgram(_program, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"Shader '{name}': {gl.GetProgramInfoLog(_program)}");
        }
        // The linked program no longer needs them by name; OpenGL frees them once no program holds
        // them.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);

        // A uniform that the program does not use has place -1, and OpenGL ignores what is written
        // there.
        _viewX = gl.GetUniformLocation(_program, "viewX");
        _viewY = gl.GetUniformLocation(_program, "viewY");
        _standsAlone = gl.GetUniformLocation(_program, "standsAlone");
        _window = gl.GetUniformLocation(_program, "window");
        _corners = gl.GetUniformLocation(_program, "corners");
        // Uniform1 writes to the program in use, so this has to precede FindProperties and the two
        // units below.
        gl.UseProgram(_program);
        _properties = FindProperties();
        gl.Uniform1(gl.GetUniformLocation(_program, "pages"), Renderer.PageUnit);
        gl.Uniform1(gl.GetUniformLocation(_program, "alone"), Renderer.AloneUnit);
    }

    /// <param name="round">In pixels of the window.</param>
    public void Use(in Matrix3x2 view, bool standsAlone, RoundClip? round, Material? material, SingleTextures textures)
    {
        _gl.UseProgram(_program);
        // The factors for one coordinate: x becomes x * M11 + y * M21 + M31, a dot product with
        // (x, y, 1).
        _gl.Uniform3(_viewX, view.M11, view.M21, view.M31);
        _gl.Uniform3(_viewY, view.M12, view.M22, view.M32);
        _gl.Uniform1(_standsAlone, standsAlone ? 1 : 0);
        // Without a round clip this is all zeros. It is written all the same, because a program
        // keeps the values of its previous draw.
        var corners = round.GetValueOrDefault();
        _gl.Uniform1(_corners, corners.Radius);
        // Edges instead of a size: X 10 and width 20 are sent as 10 and 30.
        _gl.Uniform4(_window, corners.Area.X, corners.Area.Y, corners.Area.X + corners.Area.Width, corners.Area.Y + corners.Area.Height);
        foreach (var property in _properties)
        {
            if (property.TextureUnit == 0)
            {
                SetNumbers(property, material!.Get(property.Name));
            }
            else if (material!.GetTexture(property.Name) is { } texture)
            {
                textures.Bind(texture, property.TextureUnit);
            }
        }
    }

    /// <summary>
    /// The type found in the program decides how many parts of the vector are sent; the default
    /// suits four.
    /// </summary>
    private void SetNumbers(in Property property, Vector4 value)
    {
        switch (property.Type)
        {
            case UniformType.Float: _gl.Uniform1(property.Place, value.X); break;
            case UniformType.FloatVec2: _gl.Uniform2(property.Place, value.X, value.Y); break;
            default: _gl.Uniform4(property.Place, value); break;
        }
    }

    // By convention the properties of materials begin with "_"; the rest belongs to the renderer.
    private Property[] FindProperties()
    {
        var found = new List<Property>();
        // The units before this one belong to the page array and the texture that stands alone.
        var nextUnit = Renderer.AloneUnit + 1;
        var count = _gl.GetProgram(_program, ProgramPropertyARB.ActiveUniforms);
        // Lists only uniforms that the program really uses; a property that the compiler dropped
        // does not appear.
        for (var i = 0u; i < count; i++)
        {
            var name = _gl.GetActiveUniform(_program, i, out _, out var type);
            if (!name.StartsWith('_'))
            {
                continue;
            }
            // Only textures use up a unit: a texture, a number and a texture get 2, 0 and 3. Zero
            // can mean a number, as that unit is taken by the pages.
            var unit = type == UniformType.Sampler2D ? nextUnit++ : 0;
            var place = _gl.GetUniformLocation(_program, name);
            if (unit > 0)
            {
                _gl.Uniform1(place, unit);
            }
            found.Add(new Property(name, place, type, unit));
        }
        return [.. found];
    }

    /// <summary>
    /// Throws with the driver's log when the text does not compile, so a returned shader is ready
    /// to be linked.
    /// </summary>
    private uint Compile(ShaderType type, string name, string text)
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
