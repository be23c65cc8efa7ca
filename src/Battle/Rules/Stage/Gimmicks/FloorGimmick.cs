using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Areas on the ground that are dangerous at times: thorns, poison, a black hole, ice.</summary>
public sealed class FloorGimmick(BattleContext context, GimmickInfo info) : GimmickData(context, info)
{
    private readonly List<Battle_StageSkill> _gimmickObjects = [];
    private eStep _gimmickState;

    private enum eStep
    {
        Start,
        Rest,
        Harmless,
        Warning,
        Dangerous
    }

    protected override void Step()
    {
        switch (_gimmickState)
        {
            case eStep.Start:
                Lay();
                Next(eStep.Rest, TimeOf(Info.StartTimming, Info.StartTimmingRand));
                break;
            case eStep.Rest when m_TimingCounter < 0:
                Next(eStep.Harmless, StandByTime());
                break;
            case eStep.Harmless when m_TimingCounter < Info.Notice:
                PlaySE(eBTSEID.SE_GMK_floor_sign);
                _gimmickObjects.ForEach(floor => SetOmen(floor, true));
                IsFirstExec = true;
                _gimmickState = eStep.Warning;
                break;
            case eStep.Warning when m_TimingCounter < 0:
                PlayStart();
                SetActive(true);
                Next(eStep.Dangerous, TimeOf(Info.ExecTimming, Info.ExecTimmingRand));
                break;
            case eStep.Dangerous when m_TimingCounter < 0:
                SetActive(false);
                Context.Show.StopGimmickLoop(this);
                Next(eStep.Rest, Info.StandByTimming);
                break;
        }
    }

    private void Next(eStep state, float seconds)
    {
        _gimmickState = state;
        m_TimingCounter = seconds;
    }

    private void Lay()
    {
        var type = Info.GimmickSubNo switch
        {
            0 => SkillType.EF_GIMMICK_FLOOR_DAMAGE_A,
            1 => SkillType.EF_GIMMICK_FLOOR_DAMAGE_B,
            2 => SkillType.EF_GIMMICK_FLOOR_DAMAGE_C,
            3 => SkillType.EF_GIMMICK_FLOOR_DAMAGE_D,
            _ => SkillType.NONE
        };
        foreach (var place in Info.POS)
        {
            if (CreateHarm(type, new Vec2(place.X, place.Y)) is { } floor)
            {
                _gimmickObjects.Add(floor);
            }
        }
    }

    private void SetActive(bool isActive)
    {
        foreach (var floor in _gimmickObjects)
        {
            floor.m_IsFloorActive = isActive;
            SetOmen(floor, false);
        }
    }

    private static void SetOmen(Battle_StageSkill floor, bool isOn)
    {
        if (floor.GetEffect(0) is { } effect)
        {
            effect.m_Omen = isOn;
        }
    }

    private void PlayStart()
    {
        switch (Info.GimmickSubNo)
        {
            case 0:
                PlaySE(eBTSEID.SE_GMK_floor_niddle);
                break;
            case 1:
                Context.Show.StartGimmickLoop(this, eBTSEID.SE_GMK_floor_poison_lp);
                break;
            case 2:
                Context.Show.StartGimmickLoop(this, eBTSEID.SE_GMK_floor_blackhole_lp);
                break;
            case 3:
                Context.Show.StartGimmickLoop(this, eBTSEID.SE_GMK_floor_blizzard_lp);
                break;
        }
    }
}
