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
        if (FindPlace(hole.m_Deck, hole.m_Side, hole.m_ID, hole.m_UniqNo) is { } place)
        {
            hole.Place = place + hole.m_Pos;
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

    private void CloseHoles()
    {
        for (var i = 0; i < _maskControls.Length; i++)
        {
            SetMask(i, -1);
        }
    }

    private bool IsHole(int number) => number >= 0 && number < _maskControls.Length;

    /// <summary>In interface coordinates; the centre if there is no such card or unit.</summary>
    private Vector2 TutorialGetObjPos(int slot, int side, int unitID, int uniqNo) => FindPlace(slot, side, unitID, uniqNo) ?? Vector2.Zero;

    /// <summary>A unit on the field takes precedence over a card.</summary>
    private Vector2? FindPlace(int slot, int side, int unitID, int uniqNo)
    {
        var unit = side < 0 ? null : Leader(side).m_BattleUnitList.FindLast(u => u.m_UniqNo == uniqNo || u.m_CurrentUnitParam.m_UnitID == unitID);
        return unit is not null ? scene.ToInterface(unit.GetPosBody())
            : slot >= 0 && slot < Player.m_BattleDeck.Count ? Hand.GetDeckSwipePlace(slot)
            : null;
    }

    /// <summary>Only of holes that follow something; the others are above the cards or the whole field.</summary>
    private float HighestHole() => _maskControls
        .Where(hole => hole.Shape >= 0 && (hole.m_Deck >= 0 || hole.m_Side >= 0))
        .Select(hole => hole.Place.Y).DefaultIfEmpty(float.MinValue).Max();
}
