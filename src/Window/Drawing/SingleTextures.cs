using Silk.NET.OpenGL;

namespace Window;

/// <summary>The textures that stand alone: large backgrounds and pictures with sharp pixels.</summary>
internal sealed unsafe class SingleTextures(GL gl)
{
    private readonly Dictionary<Texture, uint> _handles = [];
    private readonly List<Texture> _freed = [];

    /// <summary>Puts a texture where shaders find it, and sends its pixels first where they are new.</summary>
    public void Bind(Texture texture, int unit)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        var isNew = !_handles.TryGetValue(texture, out var handle);
        if (isNew)
        {
            handle = gl.GenTexture();
            _handles.Add(texture, handle);
        }
        gl.BindTexture(TextureTarget.Texture2D, handle);
        // The changes of a page wait for the page array.
        if (isNew || (texture.HasChanges && !texture.IsPage))
        {
            Upload(texture);
        }
    }

    /// <summary>Gives back the memory of textures that nobody draws any more.</summary>
    public void DropFreed()
    {
        foreach (var texture in _handles.Keys)
        {
            if (texture.IsFreed)
            {
                _freed.Add(texture);
            }
        }
        foreach (var texture in _freed)
        {
            gl.DeleteTexture(_handles[texture]);
            _handles.Remove(texture);
        }
        _freed.Clear();
    }

    private void Upload(Texture texture)
    {
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, null);
        fixed (byte* pixels = texture.Pixels)
        {
            gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)texture.Width, (uint)texture.RowCount,
                PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        }
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)(texture.Smooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest));
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter,
            (int)(texture.Smooth ? TextureMinFilter.LinearMipmapLinear : TextureMinFilter.Nearest));
        if (texture.Smooth)
        {
            gl.GenerateMipmap(TextureTarget.Texture2D);
        }
        if (!texture.IsPage)
        {
            texture.NoteUploaded();
        }
    }
}
