namespace Quillmoor.Battle;

/// <summary>
/// Simulates an impatient player with random input: cards, taps, the king, and "Auto" on and off. It does only what real input can do, and
/// acts more often while the battle waits for other clients, as people do.
/// </summary>
public sealed class HastyPlayer(Battle_Player player, int seed)
{
    private const double DeedChance = 0.02;
    private const double DeedChanceInPause = 0.3;
    private const double AutoChance = 0.003;
    private const float FieldWidth = 6;
    private const float FieldHeight = 10.5f;

    private readonly Random _random = new(seed);

    /// <summary>Called for each step, also while the battle waits.</summary>
    public void Step(bool isWaiting)
    {
        var battle = player.Context;
        if (battle.GetNowDispTime() < 0 || battle.EndOfTheMatch)
        {
            return;
        }

        if (_random.NextDouble() < AutoChance)
        {
            battle.IsAutoBattle = !battle.IsAutoBattle;
        }

        if (_random.NextDouble() < (isWaiting ? DeedChanceInPause : DeedChance))
        {
            Act(battle);
        }
    }

    private void Act(BattleContext battle)
    {
        var pos = battle.OnStageLocalPosCalc(
            new Vec2((_random.NextSingle() - 0.5f) * FieldWidth, (_random.NextSingle() - 0.5f) * FieldHeight), 0);
        switch (_random.Next(4))
        {
            case 0 when player.GetKing() is { } king:
                player.KingMove(king, pos);
                break;
            case 1:
                player.m_BattleUnitList.FindAll(static unit => unit.m_TapReactionFlg && unit.IsExecTap()).ForEach(static unit => unit.TapExec());
                break;
            default:
                var card = player.m_BattleDeck[_random.Next(Math.Min(player.m_BattleDeck.Count, Battle_Player.c_SelectDeckSlot))];
                if (player.m_ActionPower >= card.ParamCalc.m_Cost)
                {
                    player.SetStageUnit(card, player.GetDropPos(card, pos));
                }

                break;
        }
    }
}
