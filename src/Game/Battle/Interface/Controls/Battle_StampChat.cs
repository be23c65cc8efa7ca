using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A player's stamp in its speech balloon. It pops up, stays for a while and closes.</summary>
[UsesAnimation]
public sealed class Battle_StampChat : Component
{
    private const float Aside = 2.4f;
    private const float NearY = -3.8f;
    private const float FarY = 4.8f;

    /// <summary>From the balloon's centre to the tip of its tail, which points at the player.</summary>
    private const float TailLength = 1.1f;

    public Sprites_Anim m_Icon;

    /// <summary>The balloon, whose tail points down to players in front and up to the others.</summary>
    public Node m_Frame;

    public void SetStamp(int stamp) => m_Icon.SetSprites(AppManager.Resource.LoadStampAnims(stamp));

    public void SetPosIndex(bool isBack, int column)
    {
        Node.LocalPosition = new Vector3(column == 0 ? -Aside : Aside, isBack ? FarY - TailLength : NearY + TailLength, 0);
        m_Frame.LocalAngle = isBack ? 180 : 0;
    }

    public void End() => Node.Destroy();
}
