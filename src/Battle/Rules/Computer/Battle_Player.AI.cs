using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// The computer as a player: it runs its own players, and humans who switch to "Auto". It uses the same commands as a human. At a high
/// level it decides quickly and places units precisely.
/// </summary>
public sealed partial class Battle_Player
{
    private const float WeakLevel = 0.1f;
    private const float StrongLevel = 0.9f;

    /// <summary>From 0 to 1.</summary>
    public float m_AILevel = 0.1f;

    private float _aiActiveLevel = 0.5f;
    private float _aiCalmLevel = 0.5f;
    private float _aiExecTimer = 3;

    /// <summary>Whether it has chosen a card at least once.</summary>
    private bool _hasAIPutUnit;

    /// <summary>Whether the computer has taken over for a person.</summary>
    private bool _isStandIn;

    /// <summary>Whether this was a person who left before the battle was decided.</summary>
    public bool HasLeft { get; private set; }

    private bool IsWeak => m_AILevel <= WeakLevel;

    private bool IsStrong => m_AILevel > StrongLevel;

    /// <param name="traits">For players controlled by the computer from the start. Humans who switch to "Auto" get the highest
    /// level.</param>
    public void AIInit(ComputerTraits traits)
    {
        ListHealTargets();
        if (IsHuman)
        {
            m_AILevel = _aiActiveLevel = _aiCalmLevel = 1;
            return;
        }

        m_AILevel = Context.IsTutorial || traits.IsServed ? WeakLevel : traits.AILevel;
        _aiActiveLevel = m_AIRandom.rand_s32_clamp(0, 100) <= 24 ? 0 : 0.3f;
        _aiCalmLevel = Context.BattleType is eBattleType.STORY or eBattleType.EVENT_DURN or eBattleType.TUTORIAL
            || traits.IsServed ? 1 : 0.3f;
        if (Context.m_TagMatchBattle && GetFieldSide() == eFieldSide.BACK)
        {
            m_ActionPower = c_ActionPowerMax;
        }
    }

    /// <summary>Called in the same tick on every client.</summary>
    internal void HandToComputer()
    {
        _isStandIn = true;
        HasLeft = !Context.EndOfTheMatch;
        m_PlayerType = eGameMode.CPU;
        m_AILevel = Context.Settings.Computer.AILevel;
    }

    private void AIMain()
    {
        if (m_AIStop || !Context.IsAIExec || Context.isUnitDebugMode || Context.IsSerifExec || !Context.IsBattle
            || !Context.IsDrivenByComputer(this))
        {
            return;
        }

        if (Context.DecidesFor(this))
        {
            AIExec();
        }

        // Nobody sends chat stamps of the computer, so spectators need their own, too.
        if (!Context.m_TagMatchBattle || GetFieldSide() == eFieldSide.FRONT)
        {
            AIExecMessage();
        }
    }

    /// <summary>Nothing new is decided while a decision waits for its execution.</summary>
    private void AIExec()
    {
        if (Context.EndOfTheMatch || AITaskExec())
        {
            return;
        }

        _aiExecTimer -= Measure.FixedDeltaTime;
        if (_aiExecTimer >= 0)
        {
            return;
        }

        _aiExecTimer = IsStrong ? 1 : IsWeak ? m_AIRandom.rand_f32_clamp(3, 6) : m_AIRandom.rand_f32_clamp(2, 4);
        AIUnitPut();
        AIKingMove();
    }

    /// <summary>Adds a delay that depends on the level.</summary>
    private float ReactionTime(float time)
    {
        var slowest = IsStrong ? 0 : IsWeak ? m_AIRandom.rand_f32_clamp(6, 8) : m_AIRandom.rand_f32_clamp(2, 4);
        return time + m_AIRandom.rand_f32_clamp(slowest, (1 - m_AILevel) * 3);
    }

    /// <summary>Adds an error that depends on the level.</summary>
    private Vec2 BlurredPosition(Vec2 pos)
    {
        var blur = (1 - m_AILevel) * 0.6f;
        var x = m_AIRandom.rand_f32_clamp(-blur, blur);
        return pos + new Vec2(x, m_AIRandom.rand_f32_clamp(-blur, blur));
    }
}
