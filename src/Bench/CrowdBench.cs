/*
 * Sets the cost of a scene full of animated and searching objects against the plain loop of
 * HandLoop. The constructor fills one array, creatures first and shots after them, and gives
 * HandLoop as many pictures as the scene has. Rounds.Compare then times Frame against
 * HandLoop.Fill. Frame takes its places from HandLoop, moves the objects, lets the shots search,
 * steps the world and draws. The class is also the asset finder for its own template.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>
/// A full battle: 300 walking creatures of four pictures each, and 500 shots that each look in every frame what they touch. Whole
/// frames up to the finished vertex buffer, against the loop by hand for as many pictures.
/// </summary>
internal sealed class CrowdBench : IAssetFinder
{
    private const int Creatures = 300;
    private const int Shots = 500;

    /// <summary>
    /// The names of the four inner objects are the ones that the lines of Walk address, so a rename
    /// has to happen in both. Their four renderers are the factor 4 in the count given to HandLoop.
    /// </summary>
    private const string Creature = """
        <Object at="0 0" layer="Enemy">
          <CircleCollider radius="0.4"/>
          <Object name="figure" at="0 0" scale="0.5 0.5"><SpriteGroup/><Animator><states><Item name="walk" clip="walk"/></states></Animator>
            <Object name="footL" at="-0.4 0.2"><SpriteRenderer sprite="any"/></Object>
            <Object name="footR" at="0.4 0.2"><SpriteRenderer sprite="any"/></Object>
            <Object name="body" at="0 0"><SpriteRenderer sprite="any"/></Object>
            <Object name="head" at="0 1"><SpriteRenderer sprite="any"/></Object>
          </Object>
        </Object>
        """;

    /// <summary>
    /// The last key of each line repeats the value of its first, so the loop closes without a jump.
    /// </summary>
    private const string Walk = """
        clip walk 0.6 loop
        body y 0:0 .25:-7 .5:0 .75:-7 1:0
        body sy 0:.93 .25:1.06 .5:.93 .75:1.06 1:.93
        body sx 0:1.06 .25:.96 .5:1.06 .75:.96 1:1.06
        body r 0:-4 .5:4 1:-4
        head r 0:3 .5:-3 1:3
        footL y 0:0 .25:-9 .5:0 1:0
        footL x 0:-5 .5:7 1:-5
        footR y 0:0 .5:0 .75:-9 1:0
        footR x 0:7 .5:-5 1:7
        """;

    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly DrawList _list = new();
    private readonly HandLoop _loop;
    private readonly SceneView _view;
    private readonly Sprite _sprite = HandLoop.MakeSprite();
    private readonly Clip _walk = Clip.ReadAll(Walk, static (_, problem) => throw new FormatException(problem))[0];
    private readonly SceneObject[] _objects = new SceneObject[Creatures + Shots];
    private readonly Collider[] _touched = new Collider[64];
    private int _hits;

    public CrowdBench()
    {
        _world = new World(_time);
        _loop = new HandLoop(_sprite, Creatures * 4 + Shots);
        _view = new SceneObject("view", world: _world).Add<SceneView>();
        var creature = new TemplateReader(this, _world).Read("creature", Creature)!;
        for (var i = 0; i < _objects.Length; i++)
        {
            if (i < Creatures)
            {
                _objects[i] = creature.Make(null, active: true);
                continue;
            }
            _objects[i] = new SceneObject("shot", world: _world);
            _objects[i].Add<SpriteRenderer>().Sprite = _sprite;
        }
    }

    /// <summary>
    /// The name is ignored: a request for a Clip gets the walk, any other the one sprite. Both are
    /// field initialisers, so they exist before the constructor reads the template.
    /// </summary>
    object? IAssetFinder.Find(Type type, string name) => type == typeof(Clip) ? _walk : _sprite;

    public IEnumerable<Measurement> Measure()
    {
        var (scene, byHand, bytes) = Rounds.Compare(Frame, _loop.Fill);
        // The limit is a multiple of the hand loop's time, so it moves with the speed of the
        // machine.
        yield return new Measurement("300 creatures and 500 searching shots", scene, byHand * 18, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
        if (_hits == 0)
        {
            throw new InvalidOperationException("No shot met a creature: the figures would prove nothing.");
        }
    }

    private void Frame(float time)
    {
        var enemies = Layers.Mask("Enemy");
        for (var i = 0; i < _objects.Length; i++)
        {
            // Each object circles its HandLoop place at a distance of 2, with its index as phase,
            // so neighbours in the array do not move in step.
            var place = _loop.PositionOf(i) + new Vector2(MathF.Sin(time + i), MathF.Cos(time + i)) * 2;
            _objects[i].Position = place;
            if (i >= Creatures)
            {
                _hits += _world.Colliders.Find(Shape.Circle(place, 0.7f), enemies, _touched);
            }
        }
        _time.Advance(1 / 60.0);
        _world.Step();
        // The list is used again in each frame, so it must be emptied before the view draws into
        // it.
        _list.Clear();
        _view.Draw(_list);
    }
}
