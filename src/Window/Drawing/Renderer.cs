/*
 * Turns the draw list of a frame into OpenGL calls. Draw first brings textures up to date and
 * clears the window, then fills the quad buffer once and goes through the commands in their order,
 * each drawing its own range of those quads. For each command it sets the scissor, the texture,
 * the blending and the shader. Commands are laid out in pixels of the frame, which may be narrower
 * than the window, so positions are moved by the frame's left edge on the way.
 */
using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>Draws the finished list of a frame with OpenGL.</summary>
internal sealed unsafe class Renderer
{
    /// <summary>The places where shaders find the page array and a texture that stands alone.</summary>
    public const int PageUnit = 0, AloneUnit = 1;

    private readonly GL _gl;
    private readonly ShaderShelf _shaders;
    private readonly PageArray _pages;
    private readonly SingleTextures _singles;
    private readonly QuadBuffer _quads;

    /// <summary>
    /// The context of gl has to be current already, as the page array and the quad buffer create
    /// their objects at once.
    /// </summary>
    public Renderer(GL gl, bool embedded)
    {
        _gl = gl;
        _shaders = new ShaderShelf(gl, embedded);
        _pages = new PageArray(gl);
        _singles = new SingleTextures(gl);
        _quads = new QuadBuffer(gl);
    }

    public void Draw(DrawList list, Screen screen)
    {
        // It would cut the copies that uploading makes, too.
        _gl.Disable(EnableCap.ScissorTest);
        _singles.DropFreed();
        _pages.Update(list.Textures);
        _gl.Viewport(0, 0, (uint)screen.WindowWidth, (uint)screen.WindowHeight);
        _gl.ClearColor(0.1f, 0.08f, 0.14f, 1);
        // A scissor left from the last command of the frame before would limit this as well, hence
        // the switch at the top.
        _gl.Clear(ClearBufferMask.ColorBufferBit);
        if (list.QuadCount == 0)
        {
            return;
        }
        _quads.Fill(list.Vertices);
        // Has to follow Update, which may have put a larger array in place of the old one and
        // binds it only when it grows or uploads.
        _pages.Bind();
        _gl.Enable(EnableCap.Blend);
        _gl.Enable(EnableCap.ScissorTest);
        // Squeezes the frame's -1 to 1 into its part of the window. With a window of 1000, a frame
        // of 600 and Left 0, the scale is 0.6 and the shift -0.4, so the frame reaches from -1 to
        // 0.2, which is pixel 600.
        var frameInWindow = Matrix3x2.CreateScale((float)screen.Width / screen.WindowWidth, 1)
            * Matrix3x2.CreateTranslation((2f * screen.Left + screen.Width) / screen.WindowWidth - 1, 0);
        foreach (ref readonly var command in list.Commands)
        {
            Draw(command, command.View * frameInWindow, screen);
        }
    }

    /// <summary>Waits until the picture is complete.</summary>
    public void Finish() => _gl.Finish();

    private void Draw(in DrawCommand command, in Matrix3x2 view, Screen screen)
    {
        // Also sets the scissor for the quads drawn below.
        if (!Cut(command, screen))
        {
            return;
        }
        if (command.Texture is not null)
        {
            _singles.Bind(command.Texture, AloneUnit);
        }
        var material = command.Material;
        // The source factor is One in both cases, so colours have to come out of the shader
        // already multiplied by their alpha.
        _gl.BlendFunc(BlendingFactor.One, material is { Additive: true } ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
        var shader = material is null ? _shaders.Plain : _shaders.Get(material.Shader);
        // Moves the round area from pixels of the frame to pixels of the window; the command keeps
        // its own.
        var round = command.Round is { } clip ? clip with { Area = clip.Area with { X = clip.Area.X + screen.Left } } : (RoundClip?)null;
        shader.Use(view, command.Texture is not null, round, material, _singles);
        _quads.Draw(command.FirstQuad, command.QuadCount);
    }

    /// <summary>False when nothing of the command can be seen.</summary>
    private bool Cut(in DrawCommand command, Screen screen)
    {
        // In pixels of the frame, where the window begins at -Left.
        var frame = command.BesideFrame
            ? new Rect(-screen.Left, 0, screen.WindowWidth, screen.WindowHeight)
            : new Rect(0, 0, screen.Width, screen.Height);
        var clip = command.Clip?.Cut(frame) ?? frame;
        var left = (int)MathF.Round(clip.X);
        var bottom = (int)MathF.Round(clip.Y);
        // Rounds both edges, not the width, so that areas that touch still do so afterwards: X
        // 10.4 and width 5.2 give 10 to 16, thus 6.
        var width = (int)MathF.Round(clip.X + clip.Width) - left;
        var height = (int)MathF.Round(clip.Y + clip.Height) - bottom;
        if (width <= 0 || height <= 0)
        {
            return false;
        }
        _gl.Scissor(left + screen.Left, bottom, (uint)width, (uint)height);
        return true;
    }

    /// <summary>The picture drawn last, rows from the top. Only valid until the window shows it.</summary>
    public byte[] ReadPixels(int width, int height)
    {
        var upwards = new byte[width * height * 4];
        fixed (byte* first = upwards)
        {
            _gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        }
        var pixels = new byte[upwards.Length];
        var row = width * 4;
        for (var y = 0; y < height; y++)
        {
            // OpenGL gives the lowest row first. Of three rows, row 0 goes to place 2.
            upwards.AsSpan(y * row, row).CopyTo(pixels.AsSpan((height - 1 - y) * row));
        }
        return pixels;
    }
}
