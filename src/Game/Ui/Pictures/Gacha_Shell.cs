using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The place in front of a capsule machine, in the machine's colours and with its poster.</summary>
public sealed class Gacha_Shell : Component
{
    public Picture m_BG;
    public Picture m_Banner;

    /// <summary>The parts that are violet, coral, leaf green and golden, in this order.</summary>
    public Image_Change[] m_Colored = [];

    public void Setup(int gachaId)
    {
        // Machines whose numbers end with the same digit share a look.
        var look = gachaId % 10;
        m_BG.Sprite = AppManager.Resource.LoadGachaImage((gachaId / 100000 * 100000) + look, "_bg");
        m_Banner.Sprite = AppManager.Resource.LoadGachaImage(gachaId, "_m_XX");
        m_Banner.Node.Parent!.Active = m_Banner.Sprite is not null;
        foreach (var part in m_Colored)
        {
            part.ChangeIndex((look + part.m_sprite.Length - 1) % part.m_sprite.Length);
        }
    }
}
