using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Marks that follow a unit until the battle removes them, and the destination of the player's king.</summary>
public sealed class UnitMarks : Component, IBattleShow
{
    public EffectStore m_Store;

    /// <summary>By unit and kind of mark: a <see cref="UnitMark"/>, or the <see cref="ColorAnim"/> that set it.</summary>
    private readonly Dictionary<(Battle_StageUnit Unit, Enum Mark), (FieldEffect Picture, Spot Offset)> _marks = [];

    public void AddMark(Battle_StageUnit unit, UnitMark mark, string effectName, Spot at, float speed)
    {
        var isMine = unit.m_Player.IsHuman && unit.m_Player == Scene_Battle.Instance.m_MyPlayer;
        if (mark != UnitMark.KingTargetPos || isMine)
        {
            Add(unit, mark, effectName, at)?.SetSpeed(speed);
        }
    }

    public void EndMark(Battle_StageUnit unit, UnitMark mark) => End(unit, mark);

    /// <summary>Marks units that the player's next action would hit, heal or guard.</summary>
    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim)
    {
        switch (anim)
        {
            case ColorAnim.TARGET_ON or ColorAnim.HEAL_TARGET_ON or ColorAnim.GUARD_TARGET_ON:
                if (M_SKILL_DATA_DICT.Instance.Find(SkillType.EF_TARGET_MARK) is { m_StartEffect: [var mark, ..] })
                {
                    var isSmall = unit.m_CurrentUnitParam.m_SizeType == SizeType.SMALL;
                    Add(unit, anim, mark.name, unit.m_Pos)?.Set("small", isSmall ? 1 : 0);
                }

                break;
            case ColorAnim.TARGET_OFF or ColorAnim.HEAL_TARGET_OFF or ColorAnim.GUARD_TARGET_OFF:
                // Each value follows the one that it ends.
                End(unit, anim - 1);
                break;
        }
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        foreach (var (owner, mark) in _marks.Keys.Where(key => key.Unit == unit).ToArray())
        {
            End(owner, mark);
        }
    }

    protected override void OnStep()
    {
        foreach (var ((unit, mark), (picture, offset)) in _marks)
        {
            if (mark is UnitMark.DeathCount)
            {
                picture.SetNumber((int)unit.m_DeathPronouncementTime);
            }

            if (mark is not UnitMark.KingTargetPos)
            {
                picture.Place(
                    new Spot(unit.m_Pos + offset.Ground, unit.m_Height + offset.Height), Scene_Battle.Instance.m_UnitViews.ShiftOf(unit));
            }
        }
    }

    private FieldEffect? Add(Battle_StageUnit unit, Enum mark, string effectName, Spot at)
    {
        End(unit, mark);
        var picture = m_Store.Take(effectName, at);
        if (picture is not null)
        {
            picture.SetSide(Scene_Battle.Instance.IsOwnSide(unit));
            _marks.Add((unit, mark), (picture, new Spot(at.Ground - unit.m_Pos, at.Height - unit.m_Height)));
        }

        return picture;
    }

    private void End(Battle_StageUnit unit, Enum mark)
    {
        if (_marks.Remove((unit, mark), out var ended))
        {
            ended.Picture.End();
        }
    }
}
