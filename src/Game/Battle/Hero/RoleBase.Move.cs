/*
 * Takes the hero a step in the player's direction and decides which places he can stand on. Move
 * lets a running slide go first, snaps the wish to one of eight directions and asks FindFree for a
 * place, which may lie beside the straight one. IsBlocked is the test for standing room, and the
 * escape code uses it too.
 */
using System.Numerics;

namespace Game;

// Where the player leads him: one of eight directions at full speed, and round corners that he only brushes.
public partial class RoleBase
{
    private const float FootRadius = 0.3f;

    private static readonly int s_obstacleMask = Layers.Mask("Obstacle");

    /// <summary>
    /// Times the radius, these are the corners and edge middles of a square, not points on a
    /// circle.
    /// </summary>
    private static readonly Vector2[] s_probes = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];

    /// <summary>Whether towers and obstacles do not stop him here.</summary>
    protected virtual bool CanMoveThroughBlock(Vector2 position, float radius) => false;

    /// <summary>Whether all he stands on is part of the map.</summary>
    protected static bool IsOnMap(Vector2 position, float radius)
    {
        foreach (var probe in s_probes)
        {
            if (!TileMapHelper.Instance.GetTileGridStruct(position + probe * radius).IsValid)
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>
    /// Returns whether he walked; a slide, no wish or no free place gives false.
    /// </summary>
    private bool Move(float step)
    {
        if (Slide(step))
        {
            return false;
        }
        var wanted = InputManager.GetJoyStickVector();
        if (wanted == Vector2.Zero)
        {
            return false;
        }
        // The strength of the stick is lost here: (0.2, 0.1) lies at 26.6 degrees and becomes (1,
        // 1).
        var (x, y) = OneOfEight(wanted);
        var direction = new Vector2(x, y).Direction();
        LookTowards(direction);
        var start = Object.WorldPosition;
        var target = start + direction * (m_unit.MoveSpeed * step);
        if (FindFree(start, target, x, y) is not { } place)
        {
            return false;
        }
        Object.WorldPosition = place;
        return true;
    }

    // The border between two directions belongs to the one that lies against the clock.
    private static (int X, int Y) OneOfEight(Vector2 wanted)
    {
        var degrees = MathF.Atan2(wanted.Y, wanted.X) * (180 / MathF.PI);
        return ((int)MathF.Floor((degrees + 360 + 22.5f) / 45) % 8) switch
        {
            0 => (1, 0),
            1 => (1, 1),
            2 => (0, 1),
            3 => (-1, 1),
            4 => (-1, 0),
            5 => (-1, -1),
            6 => (0, -1),
            _ => (1, -1),
        };
    }

    private Vector2? FindFree(Vector2 start, Vector2 target, int x, int y)
    {
        if (!IsBlocked(target))
        {
            return target;
        }
        // Going straight, he tries 0.3 to the side, left or up first: on the way from (2, 2) to
        // (2.1, 2) the tries are (2.1, 2.3) and (2.1, 1.7). On a slant he keeps only one part of
        // the step, which lets him glide along a wall.
        var (first, second) = (x, y) switch
        {
            (0, _) => (target with { X = start.X - FootRadius }, target with { X = start.X + FootRadius }),
            (_, 0) => (target with { Y = start.Y + FootRadius }, target with { Y = start.Y - FootRadius }),
            _ => (start with { X = target.X }, start with { Y = target.Y }),
        };
        return !IsBlocked(first) ? first : !IsBlocked(second) ? second : null;
    }

    private bool IsBlocked(Vector2 position)
    {
        // Asked before CanMoveThroughBlock, so obstacles stop a ghost as well; it is only the
        // tiles he passes over.
        if (World.Colliders.Any(Shape.Circle(position, FootRadius), s_obstacleMask))
        {
            return true;
        }
        if (CanMoveThroughBlock(position, FootRadius))
        {
            return false;
        }
        foreach (var probe in s_probes)
        {
            if (!TileMapHelper.Instance.GetTileGridStruct(position + probe * FootRadius).IsMove())
            {
                return true;
            }
        }
        return false;
    }
}
