using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Makes a battle's button flash: the closer a chance battle is, the more often, faster and longer.</summary>
[UsesAnimation(Sets = "flash type", Awaits = "end")]
public sealed class Menu_ChanceSignal : Component
{
    public Animator m_Anim;
    public Picture m_Flash;

    /// <summary>The points at which flashes start, and at which they reach their maximum.</summary>
    public int m_PointStart = 500;

    public int m_PointMax = 1000;

    /// <summary>Seconds until the first flash.</summary>
    public float m_TimeDelayStart = 4;

    /// <summary>Minimum seconds between bursts, and the seconds added at the fewest points.</summary>
    public float m_TimeDelayMin = 0.5f;

    public float m_TimeDelayRange = 10;

    /// <summary>Added speed, and flashes per burst, at the most points.</summary>
    public float m_SpeedRange = 0.5f;

    public int m_MaxCount = 5;

    private int _testPer = -1;
    private float _time;
    private int _count;

    private int Point => _testPer > 0 ? _testPer : AppManager.UserData.m_T_MATCHING.m_ChancePoint;

    public void SetEnable(bool on)
    {
        if (!on && Enabled)
        {
            (_testPer, _time, _count) = (-1, m_TimeDelayStart, 0);
        }

        Enabled = m_Anim.Enabled = on;
    }

    /// <param name="point">Another player's points; if 0, the player's own are used.</param>
    public void SetEnablePer(int point)
    {
        SetEnable(true);
        _testPer = point;
    }

    protected override void OnCreate()
    {
        // Behind the button's caption.
        Node.ChildIndex = 0;
        _time = m_TimeDelayStart;
    }

    protected override void OnDisable() => m_Flash.Tint = m_Flash.Tint.WithAlpha(0);

    protected override void OnStep()
    {
        var point = Point;
        if (point < m_PointStart || !m_Anim.GetBool("end"))
        {
            return;
        }

        if (_count > 0)
        {
            _count--;
            PlayFlash(point);
            return;
        }

        _time -= Time.Delta;
        if (_time < 0)
        {
            var strength = Math.Min((float)(point - m_PointStart) / (m_PointMax - m_PointStart), 1);
            _count = (int)MathF.Round(strength * (m_MaxCount - 1));
            _time = m_TimeDelayMin + ((1 - strength) * m_TimeDelayRange);
            m_Anim.Speed = 1 + (strength * m_SpeedRange);
            PlayFlash(point);
        }
    }

    private void PlayFlash(int point)
    {
        m_Anim.SetInt("type", point >= m_PointMax ? 1 : 0);
        m_Anim.SetBool("flash", true);
    }
}
