using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The time left.</summary>
[UsesAnimation("BattleClock", Sets = "fast hurry")]
public sealed class BattleClock : Component
{
    private const float HurryTime = 30;

    public Label m_TimeText;
    public Animator m_Animator;

    private int _shown = -1;

    private void SetDispTime(float seconds)
    {
        var whole = Math.Max((int)MathF.Floor(seconds), 0);
        if (whole != _shown)
        {
            _shown = whole;
            m_TimeText.Text = string.Create(CultureInfo.InvariantCulture, $"{whole / 60}:{whole % 60:D2}");
        }
    }

    protected override void OnStep()
    {
        if (Scene_Battle.Instance.Context is not { } context)
        {
            return;
        }

        // After the end it keeps showing the time of the decision.
        if (context.Phase is eBattlePhase.Opening or eBattlePhase.Main)
        {
            SetDispTime(context.Phase == eBattlePhase.Opening ? BattleContext.DEF_TIME : context.GetDispTime());
        }

        m_Animator.SetBool("fast", context.IsSpeed1_5Time || context.IsSpeed2Time);
        m_Animator.SetBool("hurry", context.Phase == eBattlePhase.Main && _shown <= HurryTime);
    }
}
