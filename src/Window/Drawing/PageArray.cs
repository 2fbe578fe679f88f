using System.Buffers;
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>All atlas and glyph pages as layers of one texture array, with smaller copies for pictures that are drawn small.</summary>
internal sealed unsafe class PageArray(GL gl)
{
    // Down to a quarter: below that, neighbours on the page would shine through.
    private const int SmallestLevel = 2;

    // A layer takes 21 MB, so few are to spare.
    private const int MoreLayers = 4;

    private const int Size = Texture.PageSize;

    private readonly uint _reader = gl.GenFramebuffer();
    private readonly uint _writer = gl.GenFramebuffer();
    private readonly List<Texture?> _shown = [];
    private uint _array;
    private int _layers;
    private bool _hasRoomForAll;

    public void Bind()
    {
        gl.ActiveTexture(TextureUnit.Texture0 + Renderer.PageUnit);
        gl.BindTexture(TextureTarget.Texture2DArray, _array);
    }

    /// <summary>Brings the layers of all pages among the textures up to date.</summary>
    public void Update(List<Texture> textures)
    {
        var needed = 0;
        foreach (var texture in textures)
        {
            needed = texture.IsPage ? Math.Max(needed, texture.Layer + 1) : needed;
        }
        if (needed > _layers || (needed > 0 && !_hasRoomForAll))
        {
            // The first picture of all waits for no more than its own pages. The second one makes room for all, while the screen is still nearly
            // empty: nothing has to stop for it later. The pages of the languages that nobody reads make room for letters.
            _hasRoomForAll = _layers > 0;
            Grow(_hasRoomForAll ? Math.Max(Math.Max(needed, _layers) + MoreLayers, AssetPacks.Current.PageCount) : needed);
        }
        foreach (var texture in textures)
        {
            if (texture.IsPage)
            {
                Update(texture);
            }
        }
    }

    // A new window has none of the pages that an earlier one showed.
    private void Update(Texture page)
    {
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
        // Whole blocks of four, so that the smaller copies meet the same pixels at their edges. A page has whole blocks of rows.
        var (left, top, right, bottom) = page.Changed;
        (left, top) = (left & ~3, top & ~3);
        var width = Math.Min(Size, right + 3 & ~3) - left;
        var height = Math.Min(page.RowCount, bottom + 3 & ~3) - top;
        var pixels = page.Pixels.AsSpan((top * Size + left) * 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, Size);
        Send(0, pixels);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        var room = ArrayPool<byte>.Shared.Rent(width * height * 2);
        var half = room.AsSpan(0, width * height);
        HalfSize.Make(pixels, Size, width, height, half);
        Send(1, half);
        var quarter = room.AsSpan(width * height);
        HalfSize.Make(half, width / 2, width / 2, height / 2, quarter);
        Send(2, quarter);
        ArrayPool<byte>.Shared.Return(room);
        page.NoteUploaded();

        void Send(int level, ReadOnlySpan<byte> part)
        {
            fixed (byte* first = part)
            {
                gl.TexSubImage3D(TextureTarget.Texture2DArray, level, left >> level, top >> level, page.Layer,
                    (uint)(width >> level), (uint)(height >> level), 1, PixelFormat.Rgba, PixelType.UnsignedByte, first);
            }
        }
    }

    private void Grow(int layers)
    {
        var (old, oldLayers) = (_array, _layers);
        _layers = layers;
        _shown.AddRange(new Texture?[_layers - oldLayers]);
        _array = gl.GenTexture();
        Bind();
        // Before the pictures: drivers then make room for these sizes alone, and once.
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxLevel, SmallestLevel);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        for (var level = 0; level <= SmallestLevel; level++)
        {
            gl.TexImage3D(TextureTarget.Texture2DArray, level, InternalFormat.Rgba8, (uint)(Size >> level), (uint)(Size >> level), (uint)_layers, 0,
                PixelFormat.Rgba, PixelType.UnsignedByte, null);
        }
        for (var layer = 0; layer < oldLayers; layer++)
        {
            for (var level = 0; level <= SmallestLevel; level++)
            {
                Copy(old, _array, layer, level);
            }
        }
        if (old != 0)
        {
            // What reads from it would keep it alive.
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _reader);
            gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, 0, 0, 0);
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gl.DeleteTexture(old);
        }
    }

    private void Copy(uint from, uint to, int layer, int level)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _reader);
        gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, from, level, layer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _writer);
        gl.FramebufferTextureLayer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, to, level, layer);
        var size = Size >> level;
        gl.BlitFramebuffer(0, 0, size, size, 0, 0, size, size, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }
}
