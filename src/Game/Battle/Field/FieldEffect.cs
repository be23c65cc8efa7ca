using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// An effect on the battlefield: it stands among the figures, and its parts called "Ground" lie below all of them. Whoever has released or
/// ended it lets go of it: afterwards it serves somebody else, see <see cref="EffectStore"/>.
/// </summary>
public sealed class FieldEffect
{
    private const string GroundPart = "Ground";
    private const int GroundLayer = 2;
    private const int InterfaceLayer = 0;

    /// <summary>Parts with this tag shrink in a crowd. Those that say how far an effect reaches never do.</summary>
    private const string RisingPart = "Rising";
    private const float SmallestRise = 0.6f;

    /// <summary>Parts with these tags say whose effect it is, see <see cref="SetSide"/>.</summary>
    private const string OwnPart = "Own";
    private const string OpposingPart = "Opposing";

    /// <summary>In front of the figures that stand at the same place.</summary>
    private const float Nearer = 0.3f;

    /// <summary>In front of everybody on the field.</summary>
    private const float Nearest = 12;

    private readonly EffectStore _store;
    private readonly Node _node;
    private readonly Animator _animator;
    private readonly Particles[] _particles;
    private readonly Label _number;

    private readonly (Node Node, int Layer)[] _parts;

    private EffectPlane _plane;

    /// <summary>As it is painted.</summary>
    private readonly Vector3 _size;

    /// <summary>Parts that hide whoever stands behind them.</summary>
    private readonly (Node Node, Vector3 Size)[] _rising;

    private readonly (Node Node, bool IsOwn)[] _sides;

    internal FieldEffect(EffectStore store, Node node)
    {
        _store = store;
        _node = node;
        _size = node.LocalScale;
        _animator = node.Get<Animator>();
        _particles = [.. node.AllBelow<Particles>()];
        _number = node.GetBelow<Label>();
        Lines = node.GetBelow<Lines>();
        node.Active = false;
        node.SetParent(store.Node);
        foreach (var part in node.SelfAndBelow())
        {
            part.Layer = part.Name == GroundPart || part.Parent.Layer == GroundLayer ? GroundLayer : store.Node.Layer;
        }

        _parts = [.. node.SelfAndBelow().Select(part => (part, part.Layer))];
        _sides = [.. node.SelfAndBelow().Where(part => part.Tag is OwnPart or OpposingPart).Select(part => (part, part.Tag == OwnPart))];
        _rising = [.. node.SelfAndBelow().Where(part => part.Tag == RisingPart).Select(part => (part, part.LocalScale))];
    }

    /// <summary>Joins two points, for effects that are a line.</summary>
    public Lines Lines { get; }

    public string Name => _node.Name;

    /// <summary>Nothing of it flies any more.</summary>
    public bool IsOver => !Particles.AnyBusy(_node);

    /// <param name="shift">Where it shows from there, for what belongs to a figure that has made room for others.</param>
    public void Place(Spot at, Vector3 shift = default) => _node.LocalPosition = _plane == EffectPlane.Interface
        ? new Vector3(Scene_Battle.Instance.ToInterface(at), 0)
        : Scene_Battle.Instance.ToView(at, _plane == EffectPlane.Front ? Nearest : Nearer) + shift;

    /// <param name="angle">In degrees, clockwise from how it is drawn.</param>
    public void Turn(float angle) => _node.LocalAngle = -angle;

    public void Scale(float scale) => _node.LocalScale = _size * new Vector3(scale, scale, 1);

    /// <summary>Shows it in the colour of a side, for effects that have one for each.</summary>
    public void SetSide(bool isOwn)
    {
        foreach (var (part, isOwnPart) in _sides)
        {
            part.Active = isOwnPart == isOwn;
        }
    }

    /// <summary>Tells its animation something; what it doesn't know is ignored.</summary>
    public void Set(string flag, int value)
    {
        if (_animator.IsAlive() && _animator.Has(flag))
        {
            _animator.SetInt(flag, value);
        }
    }

    /// <summary>For effects that count something.</summary>
    public void SetNumber(int number) => _number.Text = number.ToString(CultureInfo.InvariantCulture);

    public void SetSpeed(float speed)
    {
        if (_animator.IsAlive())
        {
            _animator.Speed = speed;
        }
    }

    /// <summary>It plays to its end, and goes.</summary>
    public void Release() => _store.PutAwayWhenOver(this);

    /// <summary>Ends what would last: by its animation, or, for what flies, at once, while its trail fades.</summary>
    public void End()
    {
        Release();
        if (_animator.IsAlive() && _animator.Has("end"))
        {
            _animator.SetBool("end", true);
            return;
        }

        foreach (var particles in _particles)
        {
            particles.Stop();
            if (!particles.StaysBehind)
            {
                particles.Clear();
            }
        }
    }

    /// <summary>Gone at once.</summary>
    public void Remove() => _store.PutAway(this);

    internal void Show(Spot at, EffectPlane plane)
    {
        if (_plane != plane)
        {
            _plane = plane;
            foreach (var (part, layer) in _parts)
            {
                part.Layer = plane switch { EffectPlane.Ground => GroundLayer, EffectPlane.Interface => InterfaceLayer, _ => layer };
            }
        }

        Place(at);
        Turn(0);
        Scale(1);
        SetSpeed(1);
        var rise = 1 - ((1 - SmallestRise) * Scene_Battle.Instance.m_UnitViews.CrowdAt(at.Ground));
        foreach (var (part, size) in _rising)
        {
            part.LocalScale = size * new Vector3(rise, rise, 1);
        }

        _node.Active = true;
    }

    /// <summary>Hidden animations and particles start over when they are shown again.</summary>
    internal void Hide() => _node.Active = false;
}
