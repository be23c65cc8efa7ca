using System.Numerics;
using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>Steps match the unit's real speed, so that its feet don't slide. A standing unit steps in place.</content>
public sealed partial class StageUnitView
{
    /// <summary>Length of a step up or down the screen relative to one sideways, as the field is seen from above.</summary>
    private const float StepAhead = 0.56f;

    /// <summary>The same for the step assumed by the animation rows, which is between the two.</summary>
    private const float StepOfRow = 0.87f;

    private const float SlowestWalk = 0.2f;
    private const float QuickestSteps = 2.5f;

    /// <summary>Smooths the speed, as the battle advances in ticks that don't match the frames.</summary>
    private const float Smoothing = 8;

    private Vector2 _lastPlace;

    /// <summary>The unit's speed in the view, in world units per second.</summary>
    private Vector2 _speed;

    private void UpdatePace()
    {
        var place = _scene.ToView(Unit.m_Pos);
        if (Delta > 0)
        {
            _speed += ((place - _lastPlace) / Delta - _speed) * MathF.Min(Delta * Smoothing, 1);
        }

        _lastPlace = place;
    }

    /// <summary>How far the walking animation advances in this time.</summary>
    private float StepTime(float time)
    {
        var pace = _speed.Length() / (Unit.m_CurrentUnitParam.m_MoveSpeed * Measure.OneGridSize);
        var rate = Unit.m_StageUnitAnimI.GetAnimSpeed_Move();
        if (time == 0 || !(pace > SlowestWalk) || float.IsInfinity(pace))
        {
            return rate * time;
        }

        return rate * Delta * MathF.Min(pace * StepsOn(Vector2.Normalize(_speed)), QuickestSteps);
    }

    /// <summary>Number of steps for a distance, relative to the steps assumed by the row.</summary>
    /// <param name="way">Normalised direction.</param>
    public static float StepsOn(Vector2 way) => StepOfRow / new Vector2(way.X, way.Y * StepAhead).Length();
}
