using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The dark overlay above the battle, whose holes follow cards and units.</content>
public sealed partial class TutorialBattle
{
    /// <summary>Changes of the darkness per second.</summary>
    private const float FadeSpeed = 3;

    private readonly TutorialMaskControl[] _maskControls = [new(), new(), new(), new()];
    private float _darkness;
    private float _darknessWanted;

    /// <summary>Hides everything when the battle is decided or the player skips the lesson.</summary>
    public void TutorialEnd()
    {
        Guide.Close();
        Context.m_TimePause = false;
        _darkness = _darknessWanted = mask._Alpha = 0;
    }

    private void Veil(TutorialScript row)
    {
        switch (row.m_eCommand)
        {
            case eTutorialCommand.MASK:
                SetMask(row.MaskNo, row.TexNo);
                break;
            case eTutorialCommand.MASK_TARGET:
                SetMaskTarget(row.MaskNo, row);
                break;
            case eTutorialCommand.MASK_POS when IsHole(row.MaskNo):
                _maskControls[row.MaskNo].m_Pos = new Vector2(row.X, row.Y);
                break;
            case eTutorialCommand.MASK_SCALE when IsHole(row.MaskNo):
                _maskControls[row.MaskNo].m_Scale = row.Scale;
                break;
            case eTutorialCommand.FADE_IN or eTutorialCommand.FADE_OUT:
                _darknessWanted = row.m_eCommand == eTutorialCommand.FADE_IN ? 1 : 0;
                break;
        }
    }

    private void TutorialMaskUpdate()
    {
        var step = FadeSpeed * Measure.FixedDeltaTime;
        _darkness = Math.Clamp(_darkness + Math.Sign(_darknessWanted - _darkness) * step, 0, 1);
        mask._Alpha = _darkness;
        for (var i = 0; i < _maskControls.Length; i++)
        {
            var hole = _maskControls[i];
            Follow(hole);
            mask.SetHole(i, hole.Shape, hole.Place, new Vector2(hole.m_Scale));
        }
    }

    private void Follow(TutorialMaskControl hole)
    {
        if (FindUnit(hole.m_Side, hole.m_ID, hole.m_UniqNo) is { } unit)
        {
            hole.Place = unit + hole.m_Pos;
        }
        else if (FindCard(hole.m_Deck) is { } card)
        {
            // Here rows shift the mask's picture, in widths of it, and the hole moves the other way.
            hole.Place = card - (hole.m_Pos * TutorialMask2D.Covered);
        }
    }

    private void SetMask(int hole, int shape)
    {
        if (IsHole(hole))
        {
            _maskControls[hole] = new TutorialMaskControl { Shape = shape };
        }
    }

    private void SetMaskTarget(int hole, TutorialScript row)
    {
        if (IsHole(hole))
        {
            var control = _maskControls[hole];
            (control.m_Deck, control.m_Side, control.m_ID, control.m_UniqNo) = (row.Deck, row.Side, row.TargetID, row.TargetUniqNo);
            control.m_Pos = new Vector2(row.X, row.Y);
            Follow(control);
        }
    }

    private bool IsHole(int number) => number >= 0 && number < _maskControls.Length;

    /// <summary>
    /// In interface coordinates; the centre if there is no such card or unit. A unit on the field takes precedence over a card.
    /// </summary>
    private Vector2 TutorialGetObjPos(int slot, int side, int unitID, int uniqNo) =>
        FindUnit(side, unitID, uniqNo) ?? FindCard(slot) ?? Vector2.Zero;

    private Vector2? FindUnit(int side, int unitID, int uniqNo)
    {
        var units = side < 0 ? [] : Leader(side).m_BattleUnitList;
        return units.FindLast(unit => unit.m_UniqNo == uniqNo || unit.m_CurrentUnitParam.m_UnitID == unitID) is { } found
            ? scene.ToInterface(found.GetPosBody())
            : null;
    }

    private Vector2? FindCard(int slot) => slot >= 0 && slot < Player.m_BattleDeck.Count ? Hand.GetDeckSwipePlace(slot) : null;

    /// <summary>Only of holes that follow something; the others are above the cards or the whole field.</summary>
    private float HighestHole() => _maskControls
        .Where(hole => hole.Shape >= 0 && (hole.m_Deck >= 0 || hole.m_Side >= 0))
        .Select(hole => hole.Place.Y).DefaultIfEmpty(float.MinValue).Max();
}
