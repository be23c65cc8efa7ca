using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The leaders that the player has to beat in a story battle, and which of them have fallen.</summary>
[UsesAnimation("StoryFoe", Sets = "fallen")]
public sealed class StoryCounter : Component
{
    /// <summary>By <see cref="eJobTitle"/>.</summary>
    public Animator[] m_Foes = [];

    private Battle_PlayerTeam _opponents;

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        if (_opponents is null && scene.Context is not null)
        {
            _opponents = scene.m_DefTeam.GetOpponentTeam();
            ShowFoes(scene.Plan);
        }

        for (var title = 0; title < m_Foes.Length && _opponents is not null; title++)
        {
            m_Foes[title].SetBool("fallen", _opponents.m_PlayerList.Exists(player => player.IsJobTitleDead((eJobTitle)title)));
        }
    }

    private void ShowFoes(BattlePlan plan)
    {
        if (plan.BattleType is not (eBattleType.STORY or eBattleType.EVENT_DURN))
        {
            Node.Active = false;
            return;
        }

        var posts = _opponents.m_PlayerList.SelectMany(player => plan.Seats[player.m_PlayerNo].Posts).ToArray();
        for (var title = eJobTitle.KING; (int)title < m_Foes.Length; title++)
        {
            m_Foes[(int)title].Node.Active = posts.Contains(title) || IsBoss(title, plan);
        }
    }

    /// <summary>An event's bosses are its kings, and count as such.</summary>
    private static bool IsBoss(eJobTitle title, BattlePlan plan) => plan.BattleType == eBattleType.EVENT_DURN
        ? title == eJobTitle.KING
        : title >= eJobTitle.BOSS1 && title - eJobTitle.BOSS1 < plan.Bosses.Length;
}
