using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A number above the field. Its animation calls <see cref="End"/> at the end.</summary>
public sealed class Battle_UnitNum : Component
{
    private const float MostScatter = 0.2f;

    public Label m_Label;
    public Rgba m_OwnDamage;
    public Rgba m_OpposingDamage;
    public Rgba m_OwnHeal;
    public Rgba m_OpposingHeal;

    /// <summary>Several numbers of one unit spread out, to stay readable.</summary>
    public void SetDamage(int damage, bool isOwn)
    {
        Node.LocalPosition += new Vector3(Scatter(), Scatter(), 0);
        Show(damage.ToString(CultureInfo.InvariantCulture), isOwn ? m_OwnDamage : m_OpposingDamage);
    }

    public void SetHeal(int heal, bool isOwn) =>
        Show(heal.ToString("+0", CultureInfo.InvariantCulture), isOwn ? m_OwnHeal : m_OpposingHeal);

    public void SetCost(int points) => Show(points.ToString("+0;-0", CultureInfo.InvariantCulture), m_Label.Tint);

    public void End() => Node.Destroy();

    private static float Scatter() => ((Random.Shared.NextSingle() * 2) - 1) * MostScatter;

    private void Show(string text, Rgba tint)
    {
        m_Label.Text = text;
        m_Label.Tint = tint;
    }
}
