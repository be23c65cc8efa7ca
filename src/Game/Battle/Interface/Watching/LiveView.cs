using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows the number of spectators, from the first one on.</summary>
[UsesAnimation(Sets = "pop")]
public sealed class LiveView : Component
{
    public Node m_LiveView;
    public Label m_LiveViewNum;
    public Animator m_Animator;

    private int _shown;

    protected override void OnStep()
    {
        var count = Scene_Battle.Instance.CountWatchers();
        if (count == _shown)
        {
            return;
        }

        _shown = count;
        m_LiveView.Active = true;
        m_LiveViewNum.Text = count.ToString(CultureInfo.InvariantCulture);
        m_Animator.SetTrigger("pop");
    }
}
