using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// An effect on the battlefield. It is drawn among the units, and its parts called "Ground" below all of them. Don't use it after releasing
/// or ending it, as it is then reused; see <see cref="EffectStore"/>.
/// </summary>
public sealed class FieldEffect
{
    private const string GroundPart = "Ground";
    private const int GroundLayer = 2;
    private const int InterfaceLayer = 0;

    /// <summary>Tag of parts that shrink in a crowd. Parts that show an effect's range never do.</summary>
    private const string RisingPart = "Rising";
    private const float SmallestRise = 0.6f;

    /// <summary>Tags of parts that show the effect's side; see <see cref="SetSide"/>.</summary>
    private const string OwnPart = "Own";
    private const string OpposingPart = "Opposing";

    /// <summary>In front of units at the same position.</summary>
    private const float Nearer = 0.3f;

    /// <summary>In front of all units.</summary>
    private const float Nearest = 12;

    private readonly EffectStore _store;
    private readonly Node _node;
    private readonly Animator? _animator;
    private readonly Particles[] _particles;
    private readonly Label? _number;

    private readonly (Node Node, int Layer)[] _parts;

    private EffectPlane _plane;

    /// <summary>Original size.</summary>
    private readonly Vector3 _size;

    /// <summary>Parts that cover units behind them.</summary>
    private readonly (Node Node, Vector3 Size)[] _rising;

    private readonly (Node Node, bool IsOwn)[] _sides;

    internal FieldEffect(EffectStore store, Node node)
    {
        _store = store;
        _node = node;
        _size = node.LocalScale;
        _animator = node.Find<Animator>();
        _particles = [.. node.AllBelow<Particles>()];
        _number = node.FindBelow<Label>();
        Lines = node.FindBelow<Lines>();
        node.Active = false;
        node.SetParent(store.Node);
        foreach (var part in node.SelfAndBelow())
        {
            part.Layer = part.Name == GroundPart || part.Parent!.Layer == GroundLayer ? GroundLayer : store.Node.Layer;
        }

        _parts = [.. node.SelfAndBelow().Select(part => (part, part.Layer))];
        _sides = [.. node.SelfAndBelow().Where(part => part.Tag is OwnPart or OpposingPart).Select(part => (part, part.Tag == OwnPart))];
        _rising = [.. node.SelfAndBelow().Where(part => part.Tag == RisingPart).Select(part => (part, part.LocalScale))];
    }

    /// <summary>For effects that connect two points.</summary>
    public Lines? Lines { get; }

    public string Name => _node.Name;

    /// <summary>Whether none of its particles are left.</summary>
    public bool IsOver => !Particles.AnyBusy(_node);

    /// <param name="shift">Offset for effects on a unit whose figure was moved aside.</param>
    public void Place(Spot at, Vector3 shift = default) => _node.LocalPosition = _plane == EffectPlane.Interface
        ? new Vector3(Scene_Battle.Instance.ToInterface(at), 0)
        : Scene_Battle.Instance.ToView(at, _plane == EffectPlane.Front ? Nearest : Nearer) + shift;

    /// <param name="angle">In degrees, clockwise from the original orientation.</param>
    public void Turn(float angle) => _node.LocalAngle = -angle;

    public void Scale(float scale) => _node.LocalScale = _size * new Vector3(scale, scale, 1);

    /// <summary>Shows the parts for a side, in effects that have both.</summary>
    public void SetSide(bool isOwn)
    {
        foreach (var (part, isOwnPart) in _sides)
        {
            part.Active = isOwnPart == isOwn;
        }
    }

    /// <summary>Sets an animation parameter; unknown ones are ignored.</summary>
    public void Set(string flag, int value)
    {
        if (_animator.IsAlive() && _animator.Has(flag))
        {
            _animator.SetInt(flag, value);
        }
    }

    /// <summary>For effects that show a number.</summary>
    public void SetNumber(int number) => _number!.Text = number.ToString(CultureInfo.InvariantCulture);

    public void SetSpeed(float speed)
    {
        if (_animator.IsAlive())
        {
            _animator.Speed = speed;
        }
    }

    /// <summary>Lets it play to its end and then reuses it.</summary>
    public void Release() => _store.ReturnToPoolWhenOver(this);

    /// <summary>Ends a lasting effect: through its animation, or by removing its particles, while trails fade.</summary>
    /// <param name="playsOn">Whether its particles stay until they end on their own.</param>
    public void End(bool playsOn = false)
    {
        if (Scene_Battle.Instance.IsCatchingUp)
        {
            Remove();
            return;
        }

        Release();
        if (_animator.IsAlive() && _animator.Has("end"))
        {
            _animator.SetBool("end", true);
            return;
        }

        foreach (var particles in playsOn ? [] : _particles)
        {
            particles.Stop();
            if (!particles.StaysBehind)
            {
                particles.Clear();
            }
        }
    }

    /// <summary>Removes it immediately.</summary>
    public void Remove() => _store.ReturnToPool(this);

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

    /// <summary>Hidden animations and particles restart when they are shown again.</summary>
    internal void Hide() => _node.Active = false;
}
