/*
 * Checks how DrawList gathers quads into draw calls and how it notices that a picture equals the
 * one before. The second test fills the list twice with a Clear between, changes at most one thing
 * in the second filling, and then asks IsSameAsBefore.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class DrawListTests
{
    private readonly DrawList _list = new();
    private readonly Texture _atlas = new("atlas", Texture.PageSize, Texture.PageSize, new byte[Texture.PageSize * Texture.PageSize * 4]);
    private readonly Texture _letters = new("letters", Texture.PageSize, Texture.PageSize, new byte[Texture.PageSize * Texture.PageSize * 4]);
    private readonly Texture _ground = new("ground", 8, 8, new byte[8 * 8 * 4]);
    private readonly Material _shine = new("shine");

    [Fact]
    public void Pages_share_a_draw_call_and_single_textures_materials_and_clips_begin_a_new_one()
    {
        Add(_atlas);
        Add(_letters);
        Add(null);
        Add(_ground);
        Add(_atlas);
        Add(_atlas, _shine);
        _list.Clip = new Rect(0, 0, 5, 5);
        Add(_atlas, _shine);

        // Two textures of page size and a quad without a texture make the 3. The small texture,
        // the return to the atlas, the material and the clip each begin another call.
        Assert.Equal([3, 1, 1, 1, 1], _list.Commands.ToArray().Select(x => x.QuadCount));
    }

    public static readonly TheoryData<string, bool> Changes = new()
    {
        { "nothing", true },
        { "a vertex", false },
        { "a quad more", false },
        { "the view", false },
        { "a property of a material", false },
        { "the pixels of a texture", false },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void A_still_picture_is_noticed(string change, bool isSame)
    {
        Fill("nothing");
        foreach (var texture in _list.Textures)
        {
            // Noted before the second filling, so that the change of pixels in the last case comes
            // after it.
            texture.NoteUploaded();
        }
        _list.Clear();
        Fill(change);

        Assert.Equal(isSame, _list.IsSameAsBefore());
    }

    private void Fill(string change)
    {
        _list.View = Matrix3x2.CreateScale(change == "the view" ? 2 : 1);
        _shine.Set("_Progress", change == "a property of a material" ? 1 : 0);
        Add(_atlas);
        // The span is the quad's place in the list, so a corner can still be moved after Add.
        Add(_letters, _shine)[2].Position.X = change == "a vertex" ? 1 : 0;
        if (change == "a quad more")
        {
            Add(_letters, _shine);
        }
        if (change == "the pixels of a texture")
        {
            _letters.MarkChanged(5, 5, 1, 1);
        }
    }

    private Span<Vertex> Add(Texture? texture, Material? material = null)
    {
        var corners = _list.Add(texture, material, 1, out _);
        // Zeroed so that two fillings differ only by the change asked for.
        corners.Clear();
        return corners;
    }
}
