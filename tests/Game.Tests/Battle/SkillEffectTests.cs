using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class SkillEffectTests : OfflineGameTests
{
    private Battle_StageSkill _skill;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    [Fact]
    public void An_effect_without_a_position_appears_in_the_middle_of_its_parent()
    {
        var king = CastWith(
            new EffectInfo { name = "hit_fire01a", createpos_index = 9, parent_index = 1, manage = false },
            new EffectInfo { name = "hit_ice01a", parent_index = 2, manage = false });

        Assert.True(Vector2.Distance(Scene.ToView(king.m_Pos + new Vec2(2, 0)), Find("hit_fire01a").LocalPosition.AsVector2()) < 0.01f);
        Assert.True(Vector2.Distance(Scene.ToView(king.m_Pos), Find("hit_ice01a").LocalPosition.AsVector2()) < 0.01f);
    }

    [Theory]
    [InlineData(-1, -90)]
    [InlineData(1, 90)]
    public void Both_players_see_effects_upright_or_turned_towards_the_target(int side, float angle)
    {
        AppGlobalParam.m_DebugPlayerSide = side;
        var king = CastWith(
            new EffectInfo { name = "charge_fire01a", createpos_index = 2 }, new EffectInfo { name = "charge_ice01a", continuationRot = 2 });
        king.CreateEffectOneShot("tap_tidalwave_shot", king.m_Pos, facing: -90);

        Assert.Equal(0, Find("charge_fire01a").LocalAngle, 1f);
        Assert.Equal(angle, Find("charge_ice01a").LocalAngle, 1f);
        Assert.Equal(-angle, Find("tap_tidalwave_shot").LocalAngle, 1f);
    }

    [Fact]
    public void An_effect_goes_with_its_skill_unless_its_row_lets_it_play_on()
    {
        CastWith(
            new EffectInfo { name = "burst_fire01a", oneshot = true },
            new EffectInfo { name = "burst_ice01a", oneshot = true, auto_delete = false });
        _skill.SetSkillEnd();
        _game.Frames(6);

        Assert.Equal("burst_ice01a", Find("burst_").Name);
    }

    private static Node Find(string effect) => Scene.Node.SelfAndBelow().Single(node => node.Name.StartsWith(effect) && node.ActiveInTree);

    /// <summary>The player's king casts a skill two steps to the right.</summary>
    private Battle_StageUnit CastWith(params EffectInfo[] effects)
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make());
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.Context.IsBattle);
        M_SKILL_DATA_DICT.Instance.Get(SkillType.ATTACK_ACCUM_FIRE).m_StartEffect = effects;
        var king = Scene.m_MyPlayer.GetKing();
        _skill = king.CreateSkill(SkillType.ATTACK_ACCUM_FIRE, king, null, king.m_Pos + new Vec2(2, 0), 1, 1);
        _game.Frames(1);
        return king;
    }
}
