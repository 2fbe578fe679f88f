/*
 * Checks that leaving a battle frees the ground's texture and no other that was in use; the
 * textures are gathered beforehand, while their renderers still exist.
 */
namespace Battle.Tests;

public sealed class GroundTests
{
    private readonly Field _field = new(Field.Quiet);

    [Fact]
    public void A_ground_gives_its_memory_back_when_its_battle_is_left_and_pages_stay()
    {
        _field.Run.Begin(Field.Stage, seed: 1);
        var textures = _field.World.FindAll<SpriteRenderer>().Select(static picture => picture.Sprite?.Texture).OfType<Texture>().Distinct().ToList();
        _field.Run.Leave();

        Assert.Equal(["ground.meadow"], textures.Where(static texture => texture.IsFreed).Select(static texture => texture.Name));
    }
}
