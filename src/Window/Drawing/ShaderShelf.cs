/*
 * Joins each shader from embedded resources: a version head, the shared vertex and fragment texts,
 * and the named text behind them. Get answers from a dictionary, so a name is read and built once,
 * and a name without a text gets the shader of Plain.
 */
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>Compiles shaders from the texts beside this file, each at its first use.</summary>
internal sealed class ShaderShelf(GL gl, bool embedded)
{
    private readonly Dictionary<string, Shader> _shaders = [];

    // OpenGL ES wants the precision of each kind of sampler spelled out.
    private readonly string _head = embedded
        ? "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\nprecision highp sampler2DArray;\n"
        : "#version 330 core\n";

    public Shader Plain => Get("Plain");

    public Shader Get(string name)
    {
        if (_shaders.TryGetValue(name, out var shader))
        {
            return shader;
        }
        // GLSL wants #version first, so the head leads both texts. The #line restarts the count,
        // so that messages name lines of the shader's own text; Common.frag has to end with a line
        // break for it.
        shader = ReadText(name) is { } text
            ? new Shader(gl, name, _head + ReadText("Common.vert"), _head + ReadText("Common.frag") + "#line 1\n" + text)
            : null;
        if (shader is null)
        {
            Log.Error($"There is no shader '{name}'; its pictures are drawn plainly.");
            shader = Plain;
        }
        _shaders.Add(name, shader);
        return shader;
    }

    private static string? ReadText(string name)
    {
        using var stream = typeof(ShaderShelf).Assembly.GetManifestResourceStream(name);
        if (stream is null)
        {
            return null;
        }
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
