using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// Where many fight, a rim in the side's colour runs around every figure, so that each can be told from its neighbours and from the other
/// side. It comes and goes with the crowd; a few units are told apart by the rings at their feet.
/// </content>
public sealed partial class StageUnitView
{
    /// <summary>Lies below the figure and moves with it.</summary>
    public Picture m_Rim;

    public Rgba m_OwnRim;
    public Rgba m_OpposingRim;

    private void UpdateRim()
    {
        var crowd = _scene.m_UnitViews.Crowd;
        m_Rim.Node.Active = crowd > 0;
        m_Rim.Tint = (IsOwnSide ? m_OwnRim : m_OpposingRim) with { A = crowd };
    }

    private void ShowRim(Sprite sprite, bool flip)
    {
        if (m_Rim.Node.Active)
        {
            m_Rim.Sprite = sprite.Rim;
            m_Rim.FlipX = flip;
            m_Rim.Node.LocalPosition = m_SprChara.Node.LocalPosition;
        }
    }
}
