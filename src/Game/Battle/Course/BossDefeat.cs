using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Pauses the battle while its last boss falls.</summary>
[UsesAnimation("UI_battle_win_performance_01", Sets = "win", Awaits = "end")]
public sealed class BossDefeat : Component, IBattleShow
{
    private const int Variant = 2;
    private const int PictureRange = 100000;

    private Node? _performance;

    public void BossDefeated(Battle_StageUnit boss)
    {
        Scene_Battle.Instance.Hold(this);
        _performance = Scene_Battle.Open("UI_battle_win_performance_01", Node);
        _performance.Get<Group>().TakesTaps = false;
        _performance.Get<Animator>().SetInt("win", Variant);
        _performance.Part<Picture>("BossShader").Sprite =
            AppManager.Resource.LoadUnitPict(boss.m_CurrentUnitParam.m_UnitID % PictureRange, 0);
        boss.Context.Show.PlaySE(nameof(eBTSEID.SE_EV_bossdead));
    }

    protected override void OnStep()
    {
        if (_performance.IsAlive() && _performance.Get<Animator>().GetBool("end"))
        {
            _performance.Destroy();
            Scene_Battle.Instance.LetGo(this);
        }
    }
}
