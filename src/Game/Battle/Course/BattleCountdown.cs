using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Counts down a battle's last seconds with sound. Its animator provides the number.</summary>
[UsesAnimation(Sets = "count", States = "beat")]
public sealed class BattleCountdown : Component
{
    private const int LastBeats = 3;

    public Label m_Number;

    private int _shown = -1;

    protected override void OnStep()
    {
        var animator = Node.Get<Animator>();
        var count = animator.GetInt("count");
        if (count != _shown)
        {
            _shown = count;
            m_Number.Text = count.ToString(CultureInfo.InvariantCulture);
            animator.Play("beat");
            AppManager.Audio.PlaySE(Util.LoadAudioClip(count <= LastBeats ? "Sound/SE/SE_count_last" : "Sound/SE/SE_count"));
        }
    }
}
