using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A place of a deck. Another unit turns up there like the other side of a card.</summary>
public sealed class Menu_EpisodeDeckUnit : Component
{
    private const float FlipSeconds = 1 / 3f;

    public UnitFace m_Face;

    private T_UNIT_DATA m_UnitData;
    private int m_DeckScaleDir;
    private float m_DeckScaleTime;
    private bool m_DeckChange;

    /// <param name="unit">None leaves the place empty.</param>
    public void Setup(T_UNIT_DATA unit)
    {
        m_DeckScaleDir = 0;
        m_DeckChange = false;
        m_Face.Setup(unit);
        SetWidth(1);
    }

    /// <param name="dir">Not 0.</param>
    /// <param name="delay">Seconds until it begins.</param>
    public void Change(int dir, float delay, T_UNIT_DATA unit) =>
        (m_DeckScaleDir, m_DeckScaleTime, m_DeckChange, m_UnitData) = (dir, -delay, true, unit);

    public bool IsChange() => m_DeckScaleDir != 0;

    protected override void OnStep()
    {
        if (!IsChange())
        {
            return;
        }

        m_DeckScaleTime += AppManager.DeltaTime;
        var t = m_DeckScaleTime / FlipSeconds;
        if (t <= 0)
        {
            return;
        }

        var e = t < 1 ? Util.easeInOutCubic(t, 0, 1, 1) : 1;
        if (e >= 0.5f && m_DeckChange)
        {
            m_DeckChange = false;
            m_Face.Setup(m_UnitData);
        }

        SetWidth(e < 0.5f ? 1 - (2 * e) : (e - 0.5f) * 2);
        m_DeckScaleDir = t < 1 ? m_DeckScaleDir : 0;
    }

    private void SetWidth(float part) => Node.LocalScale = Node.LocalScale with { X = Node.LocalScale.Y * part };
}
