using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The computer's chat stamps: a greeting, an answer, and comments on the battle.</summary>
public sealed partial class Battle_Player
{
    private const int NoStamp = -1;
    private const int LastFriendlyStamp = 4;

    /// <summary>Chat stamps must not affect the computer's decisions, as there are none in battles without a window.</summary>
    private readonly ssRandom _talkRandom = new();

    private float _aiCommunicationTimer;
    private int _aiReactionNo = NoStamp;
    private bool _hasAIGreeted;
    private bool _hasAIAnsweredGreeting;

    /// <summary>Nobody speaks in the name of a player who has left.</summary>
    private bool CheckAIMessageExec =>
        m_PlayerType == eGameMode.CPU
        && !_isStandIn
        && Context.HasChatStamps
        && !(Context.m_TagMatchBattle && GetFieldSide() == eFieldSide.BACK)
        && !Context.BattleType.IsPlayedAlone();

    /// <summary>Called when an opponent sends a chat stamp. The first one may get an answer.</summary>
    public void SetAIRecvMessage(int stampNo)
    {
        if (!CheckAIMessageExec || _hasAIAnsweredGreeting)
        {
            return;
        }

        _hasAIAnsweredGreeting = true;
        var mood = _talkRandom.rand_f32();
        if (mood < VaryTrait(_aiActiveLevel, 0.2f) * 1.5f && stampNo is >= 1 and <= LastFriendlyStamp)
        {
            _aiReactionNo = OneOf(3, 4);
        }

        _aiCommunicationTimer = 1 + MathF.Min(MathF.Max(1 + _talkRandom.rand_f32_clamp(-0.2f, 0.2f), 0), 1);
    }

    private void AIExecMessage()
    {
        if (!CheckAIMessageExec)
        {
            return;
        }

        if (_aiCommunicationTimer > 0)
        {
            _aiCommunicationTimer -= Measure.FixedDeltaTime;
            return;
        }

        _aiCommunicationTimer = VaryTrait(_aiCalmLevel, 0.2f) * 30 + 3;
        if (_aiReactionNo != NoStamp)
        {
            Context.Show.PushChatStamp(this, _aiReactionNo);
            _aiReactionNo = NoStamp;
            return;
        }

        var isTalkative = _talkRandom.rand_f32() < VaryTrait(_aiActiveLevel, 0.2f);
        if (isTalkative)
        {
            Context.Show.PushChatStamp(this, !_hasAIGreeted ? OneOf(3, 4) : IsAhead() ? OneOf(1, 2) : OneOf(5, 6));
        }

        _hasAIGreeted = true;
    }

    /// <summary>A random value around a trait; 0 if the computer doesn't have it.</summary>
    private float VaryTrait(float value, float spread) =>
        value == 0 ? 0 : MathF.Min(MathF.Max(value + _talkRandom.rand_f32_clamp(-spread, spread), 0), 1);

    private int OneOf(int first, int second) => _talkRandom.rand_f32() < 0.5f ? first : second;

    private bool IsAhead()
    {
        var own = 0;
        foreach (var unit in m_BattleUnitList)
        {
            own += unit.IsSpecialUnit ? BattleMath.ToInt(unit.m_HpNow) : 0;
        }

        var others = 0;
        foreach (var unit in GetOpponentTeam().GetBattleUnitList())
        {
            others += unit.IsSpecialUnit ? BattleMath.ToInt(unit.m_HpNow) : 0;
        }

        return own > others;
    }
}
