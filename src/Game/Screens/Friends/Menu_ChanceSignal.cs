using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets a battle's button flash: the more often, faster and longer, the nearer a chance battle is.</summary>
[UsesAnimation(Sets = "flash type", Awaits = "end")]
public sealed class Menu_ChanceSignal : Component
{
    public Animator m_Anim;
    public Picture m_Flash;

    /// <summary>Below this many points nothing flashes; with the most it can't flash more.</summary>
    public int m_PointStart = 500;

    public int m_PointMax = 1000;

    /// <summary>Seconds until the first flash.</summary>
    public float m_TimeDelayStart = 4;

    /// <summary>Seconds between bursts: always, and besides with the fewest points.</summary>
    public float m_TimeDelayMin = 0.5f;

    public float m_TimeDelayRange = 10;

    /// <summary>How much faster flashes are, and how many follow each other, with the most points.</summary>
    public float m_SpeedRange = 0.5f;

    public int m_MaxCount = 5;

    private int m_TestPer = -1;
    private float m_Time;
    private int m_Count;

    private int Point => m_TestPer > 0 ? m_TestPer : AppManager.UserData.m_T_MATCHING.m_ChancePoint;

    public void SetEnable(bool on)
    {
        if (!on && Enabled)
        {
            (m_TestPer, m_Time, m_Count) = (-1, m_TimeDelayStart, 0);
        }

        Enabled = m_Anim.Enabled = on;
    }

    /// <param name="point">Somebody else's points; the player's own count where there are none.</param>
    public void SetEnablePer(int point)
    {
        SetEnable(true);
        m_TestPer = point;
    }

    protected override void OnCreate() => m_Time = m_TimeDelayStart;

    protected override void OnDisable() => m_Flash.Tint = m_Flash.Tint.WithAlpha(0);

    protected override void OnStep()
    {
        var point = Point;
        if (point < m_PointStart || !m_Anim.GetBool("end"))
        {
            return;
        }

        if (m_Count > 0)
        {
            m_Count--;
            PlayFlash(point);
            return;
        }

        m_Time -= Time.Delta;
        if (m_Time < 0)
        {
            var strength = Math.Min((float)(point - m_PointStart) / (m_PointMax - m_PointStart), 1);
            m_Count = (int)MathF.Round(strength * (m_MaxCount - 1));
            m_Time = m_TimeDelayMin + ((1 - strength) * m_TimeDelayRange);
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
