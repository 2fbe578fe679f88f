using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>All atlas and glyph pages as layers of one texture array, with smaller copies for pictures that are drawn small.</summary>
internal sealed unsafe class PageArray(GL gl)
{
    // Down to a quarter: below that, neighbours on the page would shine through.
    private const int SmallestLevel = 2;

    private const int Size = Texture.PageSize;

    private readonly uint _reader = gl.GenFramebuffer();
    private readonly uint _writer = gl.GenFramebuffer();
    private readonly List<Texture?> _shown = [];
    private uint _array;
    private int _layers;

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + Renderer.PageUnit);
        gl.BindTexture(TextureTarget.Texture2DArray, _array);
    }

    /// <summary>Brings a page's layer up to date. A new window has none of the pages that an earlier one showed.</summary>
    public void Update(Texture page)
    {
        if (page.Layer >= _layers)
        {
            Grow(page.Layer + 1);
        }
        if (_shown[page.Layer] != page)
        {
            _shown[page.Layer] = page;
            page.MarkChanged(0, 0, Size, Size);
        }
        if (page.HasChanges)
        {
            Upload(page);
        }
    }

    private void Upload(Texture page)
    {
        Bind();
        var (left, top, right, bottom) = page.Changed;
        bottom = Math.Min(bottom, page.RowCount);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, Size);
        fixed (byte* pixels = &page.Pixels[(top * Size + left) * 4])
        {
            gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, left, top, page.Layer, (uint)(right - left), (uint)(bottom - top), 1,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        for (var level = 1; level <= SmallestLevel; level++)
        {
            // Whole blocks of four, so that the smaller copies meet the same pixels at their edges.
            var from = level - 1;
            Copy(_array, page.Layer, from, _array, page.Layer, level,
                left & ~3, top & ~3, Math.Min(Size, right + 3 & ~3), Math.Min(Size, bottom + 3 & ~3));
        }
        page.NoteUploaded();
    }

    private void Grow(int layers)
    {
        var (old, oldLayers) = (_array, _layers);
        _layers = Math.Max(layers, oldLayers * 2);
        _shown.AddRange(new Texture?[_layers - oldLayers]);
        _array = gl.GenTexture();
        Bind();
        for (var level = 0; level <= SmallestLevel; level++)
        {
            gl.TexImage3D(TextureTarget.Texture2DArray, level, InternalFormat.Rgba8, (uint)(Size >> level), (uint)(Size >> level), (uint)_layers, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxLevel, SmallestLevel);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        for (var layer = 0; layer < oldLayers; layer++)
        {
            for (var level = 0; level <= SmallestLevel; level++)
            {
                Copy(old, layer, level, _array, layer, level, 0, 0, Size, Size);
            }
        }
        if (old != 0)
        {
            gl.DeleteTexture(old);
        }
    }

    // The rectangle counts pixels of the largest level.
    private void Copy(uint from, int fromLayer, int fromLevel, uint to, int toLayer, int toLevel, int left, int top, int right, int bottom)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _reader);
        gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, from, fromLevel, fromLayer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _writer);
        gl.FramebufferTextureLayer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, to, toLevel, toLayer);
        gl.BlitFramebuffer(left >> fromLevel, top >> fromLevel, right >> fromLevel, bottom >> fromLevel,
            left >> toLevel, top >> toLevel, right >> toLevel, bottom >> toLevel,
            ClearBufferMask.ColorBufferBit, fromLevel == toLevel ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }
}
