using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One of several items that fly in an arc from where they were earned to where they are counted.</summary>
[UsesAnimation(Sets = "end", States = "loop end")]
public sealed class Menu_IconFly : Component
{
    /// <summary>Gives players time to look around before anything flies.</summary>
    public const float c_DelayTime = 1;

    private const float Interval = 0.25f;
    private const float Jitter = 0.15f;

    public Node m_Icon;

    private Vector3 _posStart;
    private Vector3 _posEnd;
    private Vector3 _posPower;
    private bool[] _active = [];
    private float _time;
    private float _waitTimer;
    private float _maxTime;
    private float _delay;
    private float _pace;
    private eState _state;

    private enum eState
    {
        WAIT = 0,
        START = 1,
        LOOP = 2,
        END = 3,
    }

    private Animator Animator => Node.Get<Animator>();

    /// <summary>Creates several flying items on top of everything else.</summary>
    public static void Burst(int itemIconId, Vector3 start, Vector3 end, int count, float delay = c_DelayTime, float pace = 1)
    {
        for (var i = 0; i < count; i++)
        {
            var icon = AppManager.Resource.Global_Prefab(nameof(Menu_IconFly)).Get<Menu_IconFly>();
            Util.SetParentAndLayer(icon.Node, AppManager.GetPopupNode);
            (icon._delay, icon._pace, icon.Animator.Speed) = (delay, pace, pace);
            icon.Setup(itemIconId, start, end, i, count);
        }
    }

    /// <param name="index">Index within the burst; later ones start later.</param>
    private void Setup(int itemIconId, Vector3 start, Vector3 end, int index, int count)
    {
        Animator.Enabled = false;
        _active = [.. Node.Children.Select(c => c.Active)];
        foreach (var child in Node.Children)
        {
            child.Active = false;
        }

        m_Icon.Get<Picture>().Sprite = AppManager.Resource.LoadItemIcon(itemIconId, 0);
        _time = (index * Interval) + (RecordContext.Chance.NextSingle() * Jitter);
        _waitTimer = 0;
        _maxTime = ((count - 1) * Interval) + Jitter;
        _posStart = start with { Z = 0 };
        _posEnd = end with { Z = 0 };
        var way = _posStart - _posEnd;
        var side = start.Y > 0 ? new Vector3(-way.Y, way.X, 0) : new Vector3(way.Y, -way.X, 0);
        side *= new Vector3(EitherWay(), EitherWay(), 0);
        var bend = 0.2f + (RecordContext.Chance.NextSingle() * 0.3f);
        _posPower = (side * bend) + _posStart + (way * bend);
        Node.LocalPosition = _posStart;
    }

    protected override void OnStep()
    {
        switch (_state)
        {
            case eState.WAIT:
                _waitTimer += AppManager.DeltaTime;
                if (_waitTimer >= _delay)
                {
                    var passed = Util.easeInOutQuad(Math.Min((_waitTimer - _delay) * _pace / _maxTime, 1), 0, 1, 1);
                    if (_time <= passed * _maxTime)
                    {
                        Start();
                    }
                }

                break;
            case eState.START when Animator.State().Name == "loop":
                _state = eState.LOOP;
                break;
            case eState.LOOP:
                Fly();
                break;
            case eState.END when Animator.State() is { Name: "end", Time: >= 1 }:
                Node.Destroy();
                break;
        }
    }

    private static int EitherWay() => RecordContext.Chance.Next(100) < 50 ? -1 : 1;

    private void Start()
    {
        _time = 0;
        for (var i = 0; i < _active.Length; i++)
        {
            Node.Children[i].Active = _active[i];
        }

        Animator.Enabled = true;
        Animator.Advance(0);
        _state = eState.START;
    }

    private void Fly()
    {
        _time += AppManager.DeltaTime * _pace;
        var t = Math.Min(_time, 1);
        Node.LocalPosition = ((1 - t) * (1 - t) * _posStart) + (2 * t * (1 - t) * _posPower) + (t * t * _posEnd);
        if (_time > 1)
        {
            Animator.SetBool("end", true);
            _state = eState.END;
        }
    }
}
