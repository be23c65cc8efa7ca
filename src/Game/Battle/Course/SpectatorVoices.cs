using System.Collections;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The small spectators beside the field call out. Their hearts are with the side in front.</summary>
public sealed class SpectatorVoices : Component, IBattleShow
{
    /// <summary>Seconds for which they hold their breath after the final hit.</summary>
    private const float Breath = 0.7f;

    /// <summary>Seconds between their answers to the outcome.</summary>
    private const float Interval = 1.5f;

    public void TitleUnitDefeated(Battle_StageUnit unit) =>
        CallInBattle(Scene_Battle.Instance.IsOwnSide(unit) ? eBTSEID.SE_BV_regret : eBTSEID.SE_BV_surprise);

    /// <param name="number">How many stars the side has now.</param>
    public void StarLanded(bool isOwn, int number) =>
        CallInBattle(!isOwn ? eBTSEID.SE_BV_What : number == 1 ? eBTSEID.SE_BV_cheer : eBTSEID.SE_BV_cheer2);

    /// <summary>Before the battle.</summary>
    public void CallFighters() => Call(eBTSEID.SE_BV_cheer3);

    public void BattleDecided(GameData.eBattleResult result)
    {
        Run(Answer(result switch
        {
            GameData.eBattleResult.WIN => [eBTSEID.SE_BV_hurray, eBTSEID.SE_BV_cheer4, eBTSEID.SE_BV_delight, eBTSEID.SE_BV_cheer4],
            GameData.eBattleResult.LOSE => [eBTSEID.SE_BV_regret2, eBTSEID.SE_BV_regret],
            _ => [eBTSEID.SE_BV_delight, eBTSEID.SE_BV_cheer],
        }));

        static IEnumerator Answer(eBTSEID[] voices)
        {
            yield return Wait.Seconds(Breath);
            foreach (var voice in voices)
            {
                Call(voice);
                yield return Wait.Seconds(Interval);
            }
        }
    }

    /// <summary>The other leaders of a beaten side fall after the battle has been decided.</summary>
    private static void CallInBattle(eBTSEID voice)
    {
        if (!Scene_Battle.Instance.Context.EndOfTheMatch)
        {
            Call(voice);
        }
    }

    private static void Call(eBTSEID voice) => Scene_Battle.Instance.Context.Show.PlaySE(voice.ToString());
}
