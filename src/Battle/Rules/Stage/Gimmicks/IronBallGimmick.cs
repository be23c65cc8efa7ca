using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Objects that fall from the sky, at positions marked shortly before.</summary>
public sealed class IronBallGimmick(BattleContext context, GimmickInfo info) : GimmickData(context, info)
{
    private readonly List<Vec2> _gimmickPlaces = [];

    /// <summary>By number of the kind: the damage, the image variant and the sound.</summary>
    private static readonly (SkillType Harm, int State, eBTSEID? Sound)[] Balls =
    [
        (SkillType.GIMMICK_IRON_BALL_TIMING_A, 5, eBTSEID.SE_GMK_ironball_iron),
        (SkillType.GIMMICK_IRON_BALL_TIMING_B, 2, eBTSEID.SE_GMK_ironball_bomb),
        (SkillType.GIMMICK_IRON_BALL_TIMING_C, 1, eBTSEID.SE_GMK_ironball_blizzard),
        (SkillType.GIMMICK_IRON_BALL_TIMING_D, 3, eBTSEID.SE_GMK_ironball_thunder),
        (SkillType.GIMMICK_IRON_BALL_TIMING_E, 4, null)
    ];

    private static readonly (SkillType Harm, int State, eBTSEID? Sound) UnknownBall = (SkillType.NONE, 1, null);

    private bool _hasStarted;
    private bool _isMarked;
    private bool _isOtherDiagonal;

    protected override void Step()
    {
        if (!_hasStarted)
        {
            _hasStarted = true;
            m_TimingCounter = StandByTime();
        }
        else if (!_isMarked && m_TimingCounter < Info.Notice)
        {
            _isMarked = true;
            IsFirstExec = true;
            PlaySE(eBTSEID.SE_GMK_ironball_sign);
            ChooseSpots(new Vec2(Info.POS[0].X, Info.POS[0].Y));
            _gimmickPlaces.ForEach(spot => CreateSkill(Context.BackTeam, SkillType.GIMMICK_IRON_BALL_TARGET, spot, Info.Range));
        }
        else if (_isMarked && m_TimingCounter < 0)
        {
            _isMarked = false;
            _gimmickPlaces.ForEach(Drop);
            m_TimingCounter = StandByTime();
        }
    }

    private void ChooseSpots(Vec2 first)
    {
        var mirrored = new Vec2(-first.X, first.Y);
        _gimmickPlaces.Clear();
        switch (Info.GimmickSubNo)
        {
            case 0:
                var spot = _isOtherDiagonal ? mirrored : first;
                _gimmickPlaces.AddRange([spot, -spot]);
                _isOtherDiagonal = !_isOtherDiagonal;
                break;
            case 1:
                _gimmickPlaces.Add(Context.Random.rand_s32(4) switch
                {
                    0 => first,
                    1 => mirrored,
                    2 => -first,
                    _ => -mirrored
                });
                break;
            case 2:
                _gimmickPlaces.AddRange([first, mirrored, -mirrored, -first]);
                break;
        }
    }

    private void Drop(Vec2 spot)
    {
        var (harm, state, sound) = (uint)Info.BallTypeNo < Balls.Length ? Balls[Info.BallTypeNo] : UnknownBall;
        if (CreateSkill(Context.BackTeam, SkillType.GIMMICK_IRON_BALL, spot, Info.Range)?.GetEffect(0) is { } ball)
        {
            ball.m_State = state;
        }

        if (sound != null)
        {
            PlaySE(sound.Value);
        }

        CreateHarm(harm, spot);
    }
}
