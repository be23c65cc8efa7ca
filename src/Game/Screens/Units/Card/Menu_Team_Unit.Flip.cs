using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Flipping the deck's cards over to other units, one after the other.</content>
public sealed partial class Menu_Team_Unit
{
    private const float FlipSeconds = 0.33333f;
    private const float ColumnDelay = 0.13333f;
    private const float RowDelay = 0.08333f;

    private UNIT_INFO? _nextChangeUnitInfo;
    private double _flipStart;
    private bool _isFlipping;
    private bool _isFront;

    /// <param name="direction">Forwards starts with the upper left card, backwards with the lower right one.</param>
    public void ChangeUnitInfo(int direction, int cards, UNIT_INFO? unit)
    {
        var isForwards = direction >= 0;
        var row = (isForwards ? IndexNo : cards - IndexNo) / 2;
        var waits = IndexNo % 2 == (isForwards ? 1 : 0);
        _flipStart = Time.Now + (row * RowDelay) + (waits ? ColumnDelay : 0);
        _nextChangeUnitInfo = unit;
        (_isFlipping, _isFront) = (true, false);
        SetRaycastTarget(false);
    }

    private void StepFlip()
    {
        var done = Time.Since(_flipStart) / FlipSeconds;
        if (!_isFlipping || done <= 0)
        {
            return;
        }

        var turn = done < 1 ? Util.easeInOutCubic(done, 0, 1, 1) : 1;
        if (turn >= 0.5f && !_isFront)
        {
            _isFront = true;
            SetUnitInfo(IndexNo, _dispType, _nextChangeUnitInfo);
        }

        m_IconMain.Node.LocalScale = new Vector3(MathF.Abs(1 - (2 * turn)), 1, 1);
        _isFlipping = done < 1;
    }
}
