using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shakes the cameras below its node when something heavy falls.</summary>
public sealed class FieldTremor : Component, IBattleShow
{
    private const float Fading = 0.9f;
    private const float Rest = 0.1f;

    private float m_TremorFrame;
    private float m_TremorPower;

    public void SetTremor(float strength) => (m_TremorFrame, m_TremorPower) = (1, strength);

    protected override void OnFixedStep()
    {
        var offset = Vector2.Zero;
        if (m_TremorFrame > Rest)
        {
            var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
            offset = new Vector2(sin, cos) * m_TremorPower * m_TremorFrame;
            m_TremorFrame *= Fading;
        }

        Node.LocalPosition = new Vector3(offset, 0);
    }
}
