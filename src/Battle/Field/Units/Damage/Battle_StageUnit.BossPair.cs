namespace Quillmoor.Battle;

/// <summary>Two bosses that revive each other while one of them stands.</summary>
public sealed partial class Battle_StageUnit
{
    private const int FirstOfPair = 10010008;
    private const int SecondOfPair = 10010021;
    private const float ReviveTime = 5;

    /// <summary>Where the other boss fell.</summary>
    private Vec2 _bossDeadPos;

    private float _reviveTimer;

    /// <summary>Revives the other boss of the pair some time after its fall. Called in every tick.</summary>
    public void BossRevive(int unitID)
    {
        var isStanding = FindOfOwner(unitID) != null;
        if (_reviveTimer <= 0)
        {
            _reviveTimer = isStanding ? 0 : ReviveTime;
            return;
        }

        _reviveTimer = CountDown(_reviveTimer);
        var card = m_Player.FindKnownUnit(unitID);
        if (_reviveTimer > 0 || isStanding || card == null)
        {
            return;
        }

        var revived = m_Player.CmdAddStageUnit(card, _bossDeadPos);
        revived.m_Boss.AI = unitID == SecondOfPair ? 2 : 3;
    }

    private void TellBossPartner()
    {
        var partner = m_UnitInfo.ID switch
        {
            FirstOfPair => FindOfOwner(SecondOfPair),
            SecondOfPair => FindOfOwner(FirstOfPair),
            _ => null
        };
        if (partner != null)
        {
            partner._bossDeadPos = m_Pos;
            partner.m_DeathSerif = false;
        }
    }

    private Battle_StageUnit? FindOfOwner(int unitID)
    {
        foreach (var unit in m_Player.m_BattleUnitList)
        {
            if (unit.m_UnitInfo.ID == unitID)
            {
                return unit;
            }
        }

        return null;
    }
}
