using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Rules for the king of the player in a story battle.</summary>
public sealed class KingGimmick(BattleContext context, GimmickInfo info) : GimmickData(context, info)
{
    private bool _isDone;

    protected override void Step()
    {
        if (_isDone)
        {
            return;
        }

        _isDone = true;
        switch (Info.GimmickType)
        {
            case eGimmickType.KING_DONT_MOVE:
                Context.m_KingMoveFirstMoveFlg = true;
                break;
            case eGimmickType.KING_AREA_SCALE:
                Context.FrontTeam.m_PlayerList[0].m_KingAreaRangeScale *= Info.Range;
                break;
        }
    }
}
