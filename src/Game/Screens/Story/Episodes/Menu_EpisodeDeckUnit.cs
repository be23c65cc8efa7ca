using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A slot of a deck, which flips over like a card when its unit changes.</summary>
public sealed class Menu_EpisodeDeckUnit : Component
{
    private const float FlipSeconds = 1 / 3f;

    public UnitFace m_Face;

    private T_UNIT_DATA? _unitData;
    private int _deckScaleDir;
    private float _deckScaleTime;
    private bool _deckChange;

    /// <param name="unit">Null leaves the slot empty.</param>
    public void Setup(T_UNIT_DATA? unit)
    {
        _deckScaleDir = 0;
        _deckChange = false;
        m_Face.Setup(unit);
        SetWidth(1);
    }

    /// <param name="dir">Direction of the flip; must not be 0.</param>
    /// <param name="delay">Seconds before the flip starts.</param>
    public void Change(int dir, float delay, T_UNIT_DATA? unit) =>
        (_deckScaleDir, _deckScaleTime, _deckChange, _unitData) = (dir, -delay, true, unit);

    public bool IsChange() => _deckScaleDir != 0;

    protected override void OnStep()
    {
        if (!IsChange())
        {
            return;
        }

        _deckScaleTime += AppManager.DeltaTime;
        var t = _deckScaleTime / FlipSeconds;
        if (t <= 0)
        {
            return;
        }

        var e = t < 1 ? Util.easeInOutCubic(t, 0, 1, 1) : 1;
        if (e >= 0.5f && _deckChange)
        {
            _deckChange = false;
            m_Face.Setup(_unitData);
        }

        SetWidth(e < 0.5f ? 1 - (2 * e) : (e - 0.5f) * 2);
        _deckScaleDir = t < 1 ? _deckScaleDir : 0;
    }

    private void SetWidth(float part) => Node.LocalScale = Node.LocalScale with { X = Node.LocalScale.Y * part };
}
