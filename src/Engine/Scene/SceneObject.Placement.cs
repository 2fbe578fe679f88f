using System.Numerics;

namespace Engine;

// Where it is: beside its parent as it is set, in the world as it follows from all parents.
public sealed partial class SceneObject
{
    private bool _placementDirty = true;

    // Somebody below has asked for its place since this object moved last. Those who have not need no news of the next move.
    private bool _isReadBelow;
    private Vector2 _position;
    private Vector2 _scale = Vector2.One;
    private float _rotation;
    private float _sin;
    private float _cos = 1;
    private Matrix3x2 _toWorld = Matrix3x2.Identity;

    // The first of those in the grid, which has to hear where they are.
    private Collider? _collider;

    /// <summary>Counts placement changes, so that others can see cheaply whether something moved.</summary>
    public int PlacementVersion { get; private set; }

    /// <summary>The rectangle of an interface object, or null for an object of the world.</summary>
    public Box? Box { get; private set; }

    /// <summary>Position relative to the parent. For an interface object it follows from its box.</summary>
    public Vector2 Position
    {
        get
        {
            if (Box is null)
            {
                return _position;
            }
            return Box.LocalPosition;
        }
        set
        {
            if (Box is not null)
            {
                Box.MoveTo(value);
                return;
            }
            if (_position != value)
            {
                _position = value;
                MarkPlacement();
            }
        }
    }

    /// <summary>Turn relative to the parent in degrees, against the clock.</summary>
    public float Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value)
            {
                return;
            }
            _rotation = value;
            (_sin, _cos) = MathF.SinCos(value * (MathF.PI / 180));
            MarkPlacement();
        }
    }

    public Vector2 Scale
    {
        get => _scale;
        set
        {
            if (_scale != value)
            {
                _scale = value;
                MarkPlacement();
            }
        }
    }

    public Matrix3x2 ToWorld
    {
        get
        {
            if (_placementDirty)
            {
                UpdatePlacement();
            }
            return _toWorld;
        }
    }

    /// <summary>The same without a copy, for those who read it for thousands of objects.</summary>
    internal ref readonly Matrix3x2 ToWorldFast
    {
        get
        {
            if (_placementDirty)
            {
                UpdatePlacement();
            }
            return ref _toWorld;
        }
    }

    public Vector2 WorldPosition
    {
        get => ToWorld.Translation;
        set => Position = Parent is null ? value : Parent.ToLocal(value);
    }

    /// <summary>The turn of the object and all its parents.</summary>
    public float WorldRotation
    {
        get => _rotation + (Parent?.WorldRotation ?? 0);
        set => Rotation = value - (Parent?.WorldRotation ?? 0);
    }

    /// <summary>The product of the scales up to the root.</summary>
    public Vector2 WorldScale => Parent is null ? _scale : _scale * Parent.WorldScale;

    public Vector2 ToWorldPoint(Vector2 local) => Vector2.Transform(local, ToWorld);

    public Vector2 ToLocal(Vector2 world)
    {
        Matrix3x2.Invert(ToWorld, out var inverse);
        return Vector2.Transform(world, inverse);
    }

    internal void MarkPlacement()
    {
        PlacementVersion++;
        if (_placementDirty)
        {
            return;
        }
        _placementDirty = true;
        NoteCollidersMoved();
        if (!_isReadBelow)
        {
            return;
        }
        _isReadBelow = false;
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].MarkPlacement();
        }
    }

    internal void TellWhenMoved(Collider collider) => (collider.NextOnObject, _collider) = (_collider, collider);

    internal void NoLongerTell(Collider collider)
    {
        ref var at = ref _collider;
        while (at != collider)
        {
            at = ref at!.NextOnObject;
        }
        (at, collider.NextOnObject) = (collider.NextOnObject, null);
    }

    private void NoteCollidersMoved()
    {
        for (var collider = _collider; collider is not null; collider = collider.NextOnObject)
        {
            collider.NoteMoved();
        }
    }

    private void UpdatePlacement()
    {
        var position = Position;
        _toWorld = new Matrix3x2(_cos * _scale.X, _sin * _scale.X, -_sin * _scale.Y, _cos * _scale.Y, position.X, position.Y);
        if (Parent is not null)
        {
            _toWorld *= Parent.ToWorld;
            Parent._isReadBelow = true;
        }
        _placementDirty = false;
    }
}
