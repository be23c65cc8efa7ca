using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Lets the picture beside it come, stay, go and stay away, each for the same time.</summary>
public sealed class Menu_BgAnim : Component
{
    private const int Steps = 4;

    public float m_Intarval = 1.5f;

    private int m_Step;
    private float m_Time;

    protected override void OnStep()
    {
        m_Time += AppManager.DeltaTime;
        while (m_Time > m_Intarval)
        {
            m_Time -= m_Intarval;
            m_Step = (m_Step + 1) % Steps;
        }

        var done = m_Time / m_Intarval;
        var picture = Node.Get<Picture>();
        picture.Tint = picture.Tint.WithAlpha(m_Step switch { 0 => done, 1 => 1, 2 => 1 - done, _ => 0 });
    }
}
