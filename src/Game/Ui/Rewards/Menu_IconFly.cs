using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One of a burst of items that fly in a bow from where they were earned to where they are counted.</summary>
[UsesAnimation(Sets = "end", States = "loop end")]
public sealed class Menu_IconFly : Component
{
    /// <summary>Lets players look around before anything flies.</summary>
    public const float c_DelayTime = 1;

    private const float Interval = 0.25f;
    private const float Jitter = 0.15f;

    public Node m_Icon;

    private Vector3 m_pos_start;
    private Vector3 m_pos_end;
    private Vector3 m_pos_power;
    private bool[] m_active = [];
    private float m_Time;
    private float m_WaitTimer;
    private float m_MaxTime;
    private float _delay;
    private float _pace;
    private eState m_State;

    private enum eState
    {
        WAIT = 0,
        START = 1,
        LOOP = 2,
        END = 3,
    }

    private Animator Animator => Node.Get<Animator>();

    /// <summary>Lets several fly, above everything else.</summary>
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

    /// <param name="index">Number within the burst; later ones start later.</param>
    private void Setup(int itemIconId, Vector3 start, Vector3 end, int index, int count)
    {
        Animator.Enabled = false;
        m_active = [.. Node.Children.Select(c => c.Active)];
        foreach (var child in Node.Children)
        {
            child.Active = false;
        }

        m_Icon.Get<Picture>().Sprite = AppManager.Resource.LoadItemIcon(itemIconId, 0);
        m_Time = (index * Interval) + (Util.Chance.NextSingle() * Jitter);
        m_WaitTimer = 0;
        m_MaxTime = ((count - 1) * Interval) + Jitter;
        m_pos_start = start with { Z = 0 };
        m_pos_end = end with { Z = 0 };
        var way = m_pos_start - m_pos_end;
        var side = start.Y > 0 ? new Vector3(-way.Y, way.X, 0) : new Vector3(way.Y, -way.X, 0);
        side *= new Vector3(EitherWay(), EitherWay(), 0);
        var bend = 0.2f + (Util.Chance.NextSingle() * 0.3f);
        m_pos_power = (side * bend) + m_pos_start + (way * bend);
        Node.LocalPosition = m_pos_start;
    }

    protected override void OnStep()
    {
        switch (m_State)
        {
            case eState.WAIT:
                m_WaitTimer += AppManager.DeltaTime;
                if (m_WaitTimer >= _delay)
                {
                    var passed = Util.easeInOutQuad(Math.Min((m_WaitTimer - _delay) * _pace / m_MaxTime, 1), 0, 1, 1);
                    if (m_Time <= passed * m_MaxTime)
                    {
                        Start();
                    }
                }

                break;
            case eState.START when Animator.State().Name == "loop":
                m_State = eState.LOOP;
                break;
            case eState.LOOP:
                Fly();
                break;
            case eState.END when Animator.State() is { Name: "end", Time: >= 1 }:
                Node.Destroy();
                break;
        }
    }

    private static int EitherWay() => Util.Chance.Next(100) < 50 ? -1 : 1;

    private void Start()
    {
        m_Time = 0;
        for (var i = 0; i < m_active.Length; i++)
        {
            Node.Children[i].Active = m_active[i];
        }

        Animator.Enabled = true;
        Animator.Advance(0);
        m_State = eState.START;
    }

    private void Fly()
    {
        m_Time += AppManager.DeltaTime * _pace;
        var t = Math.Min(m_Time, 1);
        Node.LocalPosition = ((1 - t) * (1 - t) * m_pos_start) + (2 * t * (1 - t) * m_pos_power) + (t * t * m_pos_end);
        if (m_Time > 1)
        {
            Animator.SetBool("end", true);
            m_State = eState.END;
        }
    }
}
