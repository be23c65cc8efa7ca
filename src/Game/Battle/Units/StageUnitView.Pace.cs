using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Steps follow the way that the unit really makes, so that its feet stay where they stand. Who stands still marks time.</content>
public sealed partial class StageUnitView
{
    /// <summary>What a step towards the viewer or away measures on the screen, for one to the side: the field is seen from above.</summary>
    private const float StepAhead = 0.56f;

    /// <summary>The same for the step that the animations' rows reckon with, which lies between the two.</summary>
    private const float StepOfRow = 0.87f;

    private const float SlowestWalk = 0.2f;
    private const float QuickestSteps = 2.5f;

    /// <summary>The battle moves in ticks, and frames fall where they fall.</summary>
    private const float Smoothing = 8;

    private Vector2 _lastPlace;

    /// <summary>Units that the unit gets on in a second, as it shows.</summary>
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

    /// <summary>How far the walk goes on in this time.</summary>
    private float StepTime(float time)
    {
        var pace = _speed.Length() / (Unit.m_CurrentUnitParam.m_MoveSpeed * Measure.OneGridSize);
        var rate = Unit.m_StageUnitAnimI.GetAnimSpeed_Move();
        if (!(pace > SlowestWalk) || float.IsInfinity(pace))
        {
            return rate * time;
        }

        return rate * Delta * MathF.Min(pace * StepsOn(Vector2.Normalize(_speed)), QuickestSteps);
    }

    /// <summary>How many steps a way takes for one that the row reckons with.</summary>
    /// <param name="way">Of length 1.</param>
    public static float StepsOn(Vector2 way) => StepOfRow / new Vector2(way.X, way.Y * StepAhead).Length();
}
