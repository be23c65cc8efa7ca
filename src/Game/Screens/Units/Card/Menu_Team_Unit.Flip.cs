using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Turning over to another unit, one card of the deck after the other.</content>
public sealed partial class Menu_Team_Unit
{
    private const float FlipSeconds = 0.33333f;
    private const float ColumnDelay = 0.13333f;
    private const float RowDelay = 0.08333f;

    private UNIT_INFO m_NextChangeUnitInfo;
    private float m_FlipStart;
    private bool m_IsFlipping;
    private bool m_IsFront;

    /// <param name="direction">Forwards the upper left card begins, backwards the lower right one.</param>
    public void ChangeUnitInfo(int direction, int cards, UNIT_INFO unit)
    {
        var isForwards = direction >= 0;
        var row = (isForwards ? IndexNo : cards - IndexNo) / 2;
        var waits = IndexNo % 2 == (isForwards ? 1 : 0);
        m_FlipStart = Time.Now + (row * RowDelay) + (waits ? ColumnDelay : 0);
        m_NextChangeUnitInfo = unit;
        (m_IsFlipping, m_IsFront) = (true, false);
        SetRaycastTarget(false);
    }

    private void StepFlip()
    {
        var done = (Time.Now - m_FlipStart) / FlipSeconds;
        if (!m_IsFlipping || done <= 0)
        {
            return;
        }

        var turn = done < 1 ? Util.easeInOutCubic(done, 0, 1, 1) : 1;
        if (turn >= 0.5f && !m_IsFront)
        {
            m_IsFront = true;
            SetUnitInfo(IndexNo, m_DispType, m_NextChangeUnitInfo);
        }

        m_EventObject.LocalScale = new Vector3(MathF.Abs(1 - (2 * turn)), 1, 1);
        m_IsFlipping = done < 1;
    }
}
