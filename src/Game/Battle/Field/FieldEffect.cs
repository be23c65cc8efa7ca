using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An effect on the battlefield: it stands among the figures, and its parts called "Ground" lie below all of them.</summary>
internal sealed class FieldEffect
{
    private const string GroundPart = "Ground";
    private const int GroundLayer = 2;

    /// <summary>In front of the figures that stand at the same place.</summary>
    private const float Nearer = 0.3f;

    private readonly Node _node;
    private readonly Animator _animator;

    private FieldEffect(Node node)
    {
        _node = node;
        _animator = node.Get<Animator>();
        Lines = node.GetBelow<Lines>();
    }

    /// <summary>Joins two points, for effects that are a line.</summary>
    public Lines Lines { get; }

    public bool IsAlive => _node.IsAlive();

    /// <summary>None when there is no effect of that name.</summary>
    public static FieldEffect Create(string name, Node parent)
    {
        var node = AppManager.Resource.Scene_Effect(name);
        if (node is null)
        {
            return null;
        }

        node.SetParent(parent);
        foreach (var part in node.SelfAndBelow())
        {
            part.Layer = part.Name == GroundPart || part.Parent.Layer == GroundLayer ? GroundLayer : parent.Layer;
        }

        return new FieldEffect(node);
    }

    public void Place(Spot at) => _node.LocalPosition = Scene_Battle.Instance.ToView(at, Nearer);

    /// <param name="angle">In degrees, clockwise from how it is drawn.</param>
    public void Turn(float angle) => _node.LocalAngle = -angle;

    public void Scale(float scale) => _node.LocalScale = new Vector3(scale, scale, 1);

    /// <summary>Tells its animation something; what it doesn't know is ignored.</summary>
    public void Set(string flag, int value)
    {
        if (_animator.IsAlive() && _animator.Has(flag))
        {
            _animator.SetInt(flag, value);
        }
    }

    public void SetSpeed(float speed)
    {
        if (_animator.IsAlive())
        {
            _animator.Speed = speed;
        }
    }

    /// <summary>It plays to its end, and goes.</summary>
    public void Release() => _node.GetOrAdd<Effect_Script>();

    /// <summary>Ends what would last: by its animation, or, for what flies, at once, while its trail fades.</summary>
    public void End()
    {
        if (!IsAlive)
        {
            return;
        }

        Release();
        if (_animator.IsAlive() && _animator.Has("end"))
        {
            _animator.SetBool("end", true);
            return;
        }

        foreach (var particles in _node.AllBelow<Particles>())
        {
            particles.Stop();
            if (!particles.StaysBehind)
            {
                particles.Clear();
            }
        }
    }

    public void Destroy() => _node.Destroy();
}
