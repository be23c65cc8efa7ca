using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// How far a new player is in being shown around. Clients tell some steps; the others follow from what the player does.
/// </summary>
public sealed class Tutorial(Rewards rewards)
{
    /// <summary>The player has done what a stage asks for.</summary>
    public static void Done(Player player, eTutorial stage, eTutorial next)
    {
        if (player.Profile.m_TutorialFlag == (int)stage)
        {
            player.Profile.m_TutorialFlag = (int)next;
        }
    }

    /// <summary>
    /// Takes the stage that the client has come to. Stages that teach to raise a unit begin with what that costs. A stage that can't follow
    /// changes nothing, and the client learns the present one.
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
        return stage switch
        {
            eTutorial.SKILLUP => GiveMaterials(player, info => info.ParamBase.IsSkillUp ? info.GetStepPtnSkill() : null),
            eTutorial.CLASSUP => GiveMaterials(player, info => info.GetStepPtnClass()),
            _ => []
        };
    }

    /// <summary>Enough to raise any one unit of the deck.</summary>
    private List<M_REWARD_APPLY> GiveMaterials(Player player, Func<UNIT_INFO, M_STEP_PTN?> nextStep)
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

        return [.. needed.Where(item => item.Value > 0).SelectMany(item => rewards.Grant(player, eApplyType.ITEM, item.Key, item.Value))];
    }
}
