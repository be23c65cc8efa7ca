using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>One number over the field. Its animation ends with <see cref="End"/>.</summary>
public sealed class Battle_UnitNum : Component
{
    public Label m_Label;
    public Rgba m_OwnDamage;
    public Rgba m_OpposingDamage;
    public Rgba m_Heal;

    public void SetDamage(int damage, bool isOwn) => Show(damage.ToString(CultureInfo.InvariantCulture), isOwn ? m_OwnDamage : m_OpposingDamage);

    public void SetHeal(int heal) => Show($"+{heal}", m_Heal);

    public void SetCost(int points) => Show(points.ToString("+0;-0", CultureInfo.InvariantCulture), m_Label.Tint);

    public void End() => Node.Destroy();

    private void Show(string text, Rgba tint)
    {
        m_Label.Text = text;
        m_Label.Tint = tint;
    }
}
