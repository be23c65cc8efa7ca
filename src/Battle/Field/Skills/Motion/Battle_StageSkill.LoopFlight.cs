namespace Quillmoor.Battle;

/// <summary>Flights along a loop: a boomerang returns, a dragon only flies out.</summary>
public sealed partial class Battle_StageSkill
{
    private float _loopTime;
    private float _loopTimeMax;

    /// <summary>How far the loop swings to the side.</summary>
    private float _loopSwing;

    /// <param name="turns">Fraction of the loop to fly; the target is at its middle.</param>
    private void UpdateSkillLoopFlight(float turns)
    {
        _loopTime -= Measure.FixedDeltaTime;
        if (_loopTime <= 0)
        {
            _loopTime = 0;
            _isEnd = true;
        }

        var way = m_LastTargetPos - m_Pos_Start;
        var radius = 0.5f * way.Length;
        if (_loopTimeMax <= 0 || radius == 0)
        {
            return;
        }

        var angle = (1 - _loopTime / _loopTimeMax) * turns * 360 - 180;
        var along = radius + radius * BattleMath.CosEx(angle);
        var aside = (along / (2 * radius) + 0.5f) * (radius * BattleMath.SinEx(angle) * _loopSwing);
        m_NowPos = m_Pos_Start + new Vec2(aside, along).Turned(-BattleMath.FacingOf(way));
    }
}
