using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>
/// Tracks a new player's progress in the tutorial. Clients report some stages; the others follow from what the player does.
/// </summary>
public sealed class Tutorial(Rewards rewards, PresentBox presents)
{
    /// <summary>Called when the player has done what a stage asks for.</summary>
    public static void Done(Player player, eTutorial stage, eTutorial next)
    {
        if (player.Profile.m_TutorialFlag == (int)stage)
        {
            player.Profile.m_TutorialFlag = (int)next;
        }
    }

    /// <summary>
    /// Sets the stage that the client has reached. Stages that teach raising a unit start with giving what it costs. An invalid stage
    /// changes nothing, and the client learns the current one.
    /// </summary>
    public List<M_REWARD_APPLY> Enter(Player player, eTutorial stage)
    {
        var present = (eTutorial)player.Profile.m_TutorialFlag;
        var isNext = (present, stage) switch
        {
            (eTutorial.START or eTutorial.DECK, eTutorial.BATTLE_1) => true,
            (eTutorial.SKILLUP_REWARD, eTutorial.SKILLUP) => true,
            (eTutorial.CLASSUP_REWARD, eTutorial.CLASSUP) => true,
            (eTutorial.FINISH, eTutorial.END) => true,
            (not eTutorial.END, eTutorial.FINISH) => true,
            _ => false
        };
        if (!isNext)
        {
            return [];
        }

        player.Profile.m_TutorialFlag = (int)stage;
        if (stage == eTutorial.FINISH)
        {
            SendMissed(player, present);
        }

        return [.. MaterialsFor(player, stage).SelectMany(item => rewards.Grant(player, item.m_ApplyType, item.m_ApplyID, item.m_ApplyNum))];
    }

    /// <summary>Players who skip the rest find among their presents what it would have given them.</summary>
    private void SendMissed(Player player, eTutorial present)
    {
        var missed = new List<M_GIFT_REWARD>();
        if (present <= eTutorial.CAPUSEL)
        {
            // A capsule that was won but not opened stays where it is. Only the lesson is sure to find a companion in it.
            missed.AddRange(rewards.Draw(BattleRewards.FirstCapsule)
                .Where(gift => present < eTutorial.CAPUSEL || gift.m_ApplyType is eApplyType.UNIT or eApplyType.UNIT_CLASS));
        }

        missed.AddRange(new[] { eTutorial.SKILLUP, eTutorial.CLASSUP }.Where(lesson => present < lesson).SelectMany(lesson => MaterialsFor(player, lesson)));
        if (missed.Count > 0)
        {
            presents.Add(player.ID, "mesPresent_Tutorial", missed);
            player.Data.SetNewsFlag(NEWS_FLAG_PRESENT, true);
        }
    }

    private static IEnumerable<M_GIFT_REWARD> MaterialsFor(Player player, eTutorial stage) => stage switch
    {
        eTutorial.SKILLUP => MaterialsFor(player, info => info.ParamBase.IsSkillUp ? info.GetStepPtnSkill() : null),
        eTutorial.CLASSUP => MaterialsFor(player, info => info.GetStepPtnClass()),
        _ => []
    };

    /// <summary>Enough to raise any one unit of the deck.</summary>
    private static IEnumerable<M_GIFT_REWARD> MaterialsFor(Player player, Func<UNIT_INFO, M_STEP_PTN?> nextStep)
    {
        var needed = new SortedDictionary<int, int>();
        foreach (var unit in player.Data.GetDeckSelect().m_UnitID.Select(player.Data.FindHaveUnitID).OfType<T_UNIT_DATA>())
        {
            var info = new UNIT_INFO();
            info.SetDataParam(unit);
            if (nextStep(info) is { } step)
            {
                foreach (var (item, num) in Growth.CostOf(step))
                {
                    needed[item] = Math.Max(needed.GetValueOrDefault(item), num);
                }
            }
        }

        return needed.Where(item => item.Value > 0)
            .Select(item => new M_GIFT_REWARD { m_ApplyType = eApplyType.ITEM, m_ApplyID = item.Key, m_ApplyNum = item.Value });
    }
}
