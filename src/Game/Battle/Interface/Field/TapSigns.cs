using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Creates the signs that show which of the player's units can be tapped.</summary>
public sealed class TapSigns : Component, IBattleShow
{
    /// <summary>Signs closer than this move apart, but stay within a tap's reach of their original positions.</summary>
    private const float Room = 0.42f;
    private const float FarthestAside = 0.15f;

    private readonly Dictionary<Battle_StageUnit, TapSign> _signs = [];
    private readonly List<TapSign> _crowded = [];

    public void UnitAdded(Battle_StageUnit unit)
    {
        if (unit.m_Player.m_PlayerNo == unit.Context.LocalPlayerNo && !unit.IsKing && !unit.IsSkillUnit)
        {
            var node = AppManager.Resource.Scene_Prefab("TapSign");
            node.SetParent(Node);
            var sign = node.Get<TapSign>();
            sign.Show(unit, this);
            _signs.Add(unit, sign);
        }
    }

    /// <summary>Whether a tap on a visible sign of the same group also reaches this unit, so that its own sign can be hidden.</summary>
    /// <param name="reach">How far a tap reaches from a sign.</param>
    public bool IsServed(Battle_StageUnit unit, float reach)
    {
        foreach (var other in unit.m_Player.m_BattleUnitList)
        {
            if (other == unit)
            {
                return false;
            }

            if (other.m_UnitInfo == unit.m_UnitInfo && _signs.TryGetValue(other, out var sign) && sign.m_Look.Active
                && Distance(ShownPlace(other), unit) < reach)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>A unit can be tapped at its real position and where it is drawn.</summary>
    private static float Distance(Vector2 finger, Battle_StageUnit unit) =>
        MathF.Min(Vector2.Distance(finger, Scene_Battle.Instance.ToView(unit.m_Pos)), Vector2.Distance(finger, ShownPlace(unit)));

    private static Vector2 ShownPlace(Battle_StageUnit unit) =>
        Scene_Battle.Instance.ToView(unit.m_Pos) + Scene_Battle.Instance.m_UnitViews.AsideOf(unit);

    public void UnitRemoved(Battle_StageUnit unit)
    {
        if (_signs.Remove(unit, out var sign))
        {
            sign.Node.Destroy();
        }
    }

    protected override void OnStep()
    {
        _crowded.Clear();
        foreach (var sign in _signs.Values)
        {
            sign.Aside = MakingRoom.Return(sign.Aside, Time.Delta);
            if (sign.MakesRoom)
            {
                _crowded.Add(sign);
            }
        }

        for (var i = 0; i < _crowded.Count; i++)
        {
            for (var j = i + 1; j < _crowded.Count; j++)
            {
                Part(_crowded[i], _crowded[j]);
            }
        }
    }

    private static void Part(TapSign one, TapSign other)
    {
        var step = MakingRoom.StepApart(one.Place - other.Place, Room, Time.Delta);
        if (step != default)
        {
            one.Aside = MakingRoom.Limit(one.Aside + step, FarthestAside);
            other.Aside = MakingRoom.Limit(other.Aside - step, FarthestAside);
        }
    }
}
