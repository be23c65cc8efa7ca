using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shakes the cameras below its node when something heavy falls.</summary>
public sealed class FieldTremor : Component, IBattleShow
{
    private const float Fading = 0.9f;
    private const float Rest = 0.1f;

    private float _tremorFrame;
    private float _tremorPower;

    public void SetTremor(float strength) => (_tremorFrame, _tremorPower) = (1, strength);

    protected override void OnFixedStep()
    {
        var offset = Vector2.Zero;
        if (_tremorFrame > Rest)
        {
            var (sin, cos) = MathF.SinCos(Random.Shared.NextSingle() * MathF.Tau);
            offset = new Vector2(sin, cos) * _tremorPower * _tremorFrame;
            _tremorFrame *= Fading;
        }

        Node.LocalPosition = new Vector3(offset, 0);
    }
}
