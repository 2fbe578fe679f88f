namespace Engine;

/// <summary>Pictures that no page has room for. Each has a texture of its own, as large as hundreds of others.</summary>
public static class LargePictures
{
    /// <summary>Gives back the memory of all that belong to an object which was left and may not come back.</summary>
    public static void Free(SceneObject left)
    {
        var sprites = left.GetAllBelow<SpriteRenderer>().Select(static picture => picture.Sprite)
            .Concat(left.GetAllBelow<Image>().Select(static picture => picture.Sprite));
        foreach (var sprite in sprites)
        {
            if (sprite is { Texture: { IsPage: false } texture })
            {
                texture.Free();
            }
        }
    }
}
