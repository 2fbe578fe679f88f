/*
 * Checks that SceneCopy.Make gives copies whose references point to their own parts and are set
 * before any hook runs. The source is a Reader that refers to a Written on a child. It stays
 * inactive, so its own Created does not run while Other is still null.
 */
namespace Engine.Tests;

public sealed class SceneCopyTests
{
    private sealed class Reader : Component
    {
        public Written? Other;
        [Runtime] public int Seen;

        /// <summary>
        /// Throws when Other is not set yet, and notes 0 when the number has not been copied yet,
        /// so the 7 in the test proves both.
        /// </summary>
        protected override void Created() => Seen = Other!.Number;
    }

    private sealed class Written : Component
    {
        public int Number;
    }

    [Fact]
    public void Hooks_see_the_whole_copy()
    {
        _ = new World(new ManualTime());
        var source = new SceneObject("source", active: false);
        var reader = source.Add<Reader>();
        reader.Other = new SceneObject("below", source).Add<Written>();
        reader.Other.Number = 7;

        var copy = SceneCopy.Make(source, null, active: true);
        Assert.Equal(7, copy.Get<Reader>()!.Seen);
        Assert.NotSame(reader.Other, copy.Get<Reader>()!.Other);
    }

    [Fact]
    public void Many_copies_at_once_refer_each_to_their_own_parts()
    {
        _ = new World(new ManualTime());
        var source = new SceneObject("source", active: false);
        source.Add<Reader>().Other = new SceneObject("below", source).Add<Written>();
        var crowd = new SceneObject("crowd");

        List<SceneObject> copies = [];
        SceneCopy.Make(source, crowd, 3, copies.Add);
        Assert.Equal(crowd.Children, copies);
        // Each copy's Reader must point to the Written on that copy's only child, not to the
        // source's or a neighbour's.
        Assert.All(copies, static copy => Assert.Same(Assert.Single(copy.Children).Get<Written>(), copy.Get<Reader>()!.Other));
    }
}
