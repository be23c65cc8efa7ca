using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A closed capsule; its colour shows the class of the unit inside.</summary>
[UsesAnimation(Sets = "out", States = "rest")]
public sealed class Menu_GachaCapsule : Component
{
    public Image_Change m_Ball;
    public Picture m_Glow;

    /// <summary>Rays around the capsule that is guaranteed to be good.</summary>
    public Node m_Frame;

    public Node m_NumStamp;
    public Label m_NumText;
    public Animator m_Animator;

    /// <summary>Whether it has stopped rolling.</summary>
    public bool IsLoop => Node.ActiveInTree && m_Animator.State().Name == "rest";

    /// <summary>Returns 0 for silver, 1 for gold, 2 for the best.</summary>
    /// <param name="unit">Null for a capsule without a unit.</param>
    public static int Tier(M_UNIT_PARAM? unit) => unit?.m_ClassID switch
    {
        null or <= 1 => 0,
        <= 3 => 1,
        _ => 2,
    };

    public void Setup(M_UNIT_PARAM? unit, int copies, bool isPromised)
    {
        var tier = Tier(unit);
        m_Ball.ChangeIndex(tier);
        m_Glow.Enabled = tier > 0;
        m_Frame.Active = isPromised;
        m_NumStamp.Active = copies > 1;
        m_NumText.Text = string.Create(CultureInfo.InvariantCulture, $"x{copies}");
    }

    public void SetOut() => m_Animator.SetBool("out", true);
}
