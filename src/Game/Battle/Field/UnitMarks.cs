using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Marks that follow a unit until the battle takes them off, and the spot to which the player has sent the king.</summary>
public sealed class UnitMarks : Component, IBattleShow
{
    private readonly Dictionary<(Battle_StageUnit Unit, UnitMark Mark), (FieldEffect Picture, Spot Offset)> _marks = [];

    public void AddMark(Battle_StageUnit unit, UnitMark mark, string effectName, Spot at, float speed)
    {
        EndMark(unit, mark);
        var isMine = unit.m_Player.IsHuman && unit.m_Player == Scene_Battle.Instance.m_MyPlayer;
        if ((mark == UnitMark.KingTargetPos && !isMine) || FieldEffect.Create(effectName, Node) is not { } picture)
        {
            return;
        }

        picture.SetSpeed(speed);
        picture.Place(at);
        _marks.Add((unit, mark), (picture, new Spot(at.Ground - unit.m_Pos, at.Height - unit.m_Height)));
    }

    public void EndMark(Battle_StageUnit unit, UnitMark mark)
    {
        if (_marks.Remove((unit, mark), out var ended))
        {
            ended.Picture.End();
        }
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        foreach (var mark in Enum.GetValues<UnitMark>())
        {
            EndMark(unit, mark);
        }
    }

    protected override void OnStep()
    {
        foreach (var ((unit, mark), (picture, offset)) in _marks)
        {
            if (mark != UnitMark.KingTargetPos)
            {
                picture.Place(new Spot(unit.m_Pos + offset.Ground, unit.m_Height + offset.Height));
            }
        }
    }
}
