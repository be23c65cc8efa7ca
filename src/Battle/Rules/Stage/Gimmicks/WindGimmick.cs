using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Gusts that push walking units along the two lanes of the field.</summary>
public sealed class WindGimmick(BattleContext context, GimmickInfo info) : GimmickData(context, info)
{
    private const float Lane = 2;
    private const float PictureRange = 20;

    /// <summary>Higher patterns blow down the field without a visible effect.</summary>
    private const int LastPattern = 5;

    private readonly List<Battle_StageSkill> _pictures = [];
    private eStep _gimmickState;
    private float _timingCounterMax;
    private float _windPower;

    /// <summary>Direction for the pattern with opposite winds in the two lanes: 1 blows up in the right one.</summary>
    private int _randomSide = 1;

    private enum eStep
    {
        Start,
        FirstCalm,
        Calm,
        Rising,
        Falling,
        Pause
    }

    protected override void Step()
    {
        switch (_gimmickState)
        {
            case eStep.Start:
                _gimmickState = eStep.FirstCalm;
                m_TimingCounter = TimeOf(Info.StartTimming, Info.StartTimmingRand);
                break;
            case eStep.FirstCalm when m_TimingCounter < 0:
                Next(eStep.Calm);
                break;
            case eStep.Calm when m_TimingCounter < 0:
                _randomSide = Context.Random.rand_s32(100) < 50 ? 1 : -1;
                ShowWind(-Lane, DirectionAt(-Lane));
                ShowWind(Lane, DirectionAt(Lane));
                m_Volume = 0;
                Context.Show.StartGimmickLoop(this, eBTSEID.SE_GMK_wind_lp);
                Next(eStep.Rising);
                break;
            case eStep.Rising:
                if (m_TimingCounter < 0)
                {
                    IsFirstExec = true;
                    Next(eStep.Falling);
                }

                SetStrength(_timingCounterMax - m_TimingCounter);
                break;
            case eStep.Falling:
                if (m_TimingCounter < 0)
                {
                    _pictures.ForEach(picture => picture.DelLoopEffectDelay());
                    _pictures.Clear();
                    Context.Show.StopGimmickLoop(this);
                    Next(eStep.Pause);
                }

                SetStrength(m_TimingCounter);
                break;
            case eStep.Pause:
                _windPower = 0;
                if (m_TimingCounter < 0)
                {
                    Next(eStep.Calm);
                }

                break;
        }

        Push(Context.FrontTeam);
        Push(Context.BackTeam);
    }

    private void Next(eStep state)
    {
        _gimmickState = state;
        m_TimingCounter = _timingCounterMax = StandByTime();
    }

    /// <param name="time">Time relative to the length of the whole step, at which the wind is strongest.</param>
    private void SetStrength(float time)
    {
        m_Volume = _timingCounterMax == 0 ? 1 : time / _timingCounterMax;
        _windPower = Info.Power * m_Volume;
    }

    private int DirectionAt(float x)
    {
        var isRight = x > 0;
        return Info.GimmickSubNo switch
        {
            0 => isRight ? _randomSide : -_randomSide,
            2 => isRight ? 0 : -1,
            3 => isRight ? -1 : 0,
            4 => isRight ? 0 : 1,
            5 => isRight ? 1 : 0,
            _ => -1
        };
    }

    private void ShowWind(float x, int direction)
    {
        var type = direction > 0 ? SkillType.EF_GIMMICK_WIND_UP : SkillType.EF_GIMMICK_WIND_DOWN;
        if (direction != 0 && Info.GimmickSubNo is >= 0 and <= LastPattern
            && CreateSkill(Context.FrontTeam, type, new Vec2(x, 0), PictureRange) is { } picture)
        {
            _pictures.Add(picture);
        }
    }

    private void Push(Battle_PlayerTeam team)
    {
        foreach (var unit in team.GetBattleUnitList())
        {
            var row = unit.GetUnitParamCalc();
            if (row.m_MoveSpeed != 0)
            {
                unit.OutPosChange(new Vec2(0, DirectionAt(unit.m_Pos.X) * row.m_WindSensitive * _windPower));
            }
        }
    }
}
