using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a unit's reach and sight, the size of its body, and what it is doing.</summary>
public sealed class DebugUnit : Component
{
    private const int Corners = 91;

    public Line_Script m_DebugAttakRangeObject;
    public Line_Script m_DebugAttakSearchRangeObject;
    public Line_Script m_DebugCollisionSizeObject;
    public Line_Script m_DebughitCollisionSizeObject;
    public Label m_Text;

    private Battle_StageUnit _unit;

    public void Show(Battle_StageUnit unit)
    {
        _unit = unit;
        OnStep();
    }

    protected override void OnStep()
    {
        var row = _unit.GetUnitParamCalc();
        Draw(m_DebugAttakRangeObject, IsOn(AppGlobalParam.m_DebugAttakRange), row.m_AttackRange * Measure.OneGridSize, new Rgba(1, 0, 0, 0.9f));
        Draw(
            m_DebugAttakSearchRangeObject, IsOn(AppGlobalParam.m_DebugAttakSearchRange), row.m_AttackSearchRange * Measure.OneGridSize,
            new Rgba(1, 1, 1, 0.9f));
        Draw(
            m_DebugCollisionSizeObject, IsOn(AppGlobalParam.m_DebugCollisionSize), row.m_CollisionSize * _unit.m_CollisionScale,
            new Rgba(1, 1, 0, 0.9f));
        Draw(m_DebughitCollisionSizeObject, IsOn(AppGlobalParam.m_DebughitCollisionSize), row.m_HitCollisionSize, new Rgba(0, 0, 1, 0.9f));
        m_Text.Node.Active = IsOn(true);
        m_Text.Text = string.Create(CultureInfo.InvariantCulture, $"{_unit.m_UniqNo} {_unit.m_State}\n{_unit.m_HpNow:F0}/{_unit.m_HpMax:F0}");
    }

    /// <summary>Only the sandbox has switches for individual rings.</summary>
    private bool IsOn(bool ring) => !_unit.Context.isUnitDebugMode || (AppGlobalParam.m_DebugInfo && ring);

    private static void Draw(Line_Script ring, bool isShown, float radius, Rgba colour)
    {
        ring.Node.Active = isShown;
        if (isShown)
        {
            ring.MakeCircle(Corners, radius, colour);
        }
    }
}
