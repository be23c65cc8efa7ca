using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives the player's units the signs that they can be tapped by.</summary>
public sealed class TapSigns : Component, IBattleShow
{
    /// <summary>Signs that are nearer to each other make room, but stay well within a finger's reach of where they belong.</summary>
    private const float Room = 0.42f;
    private const float FarthestAside = 0.15f;

    /// <summary>Parts of the way that they move in a second, apart and back.</summary>
    private const float Parting = 8;
    private const float Returning = 3;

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

    /// <summary>
    /// Whether a tap on the shown sign of another one of the troop reaches this sign's place, too: then it needn't show.
    /// </summary>
    /// <param name="reach">How far a finger reaches from a sign.</param>
    public bool IsServed(Battle_StageUnit unit, float reach)
    {
        foreach (var other in unit.m_Player.m_BattleUnitList)
        {
            if (other == unit)
            {
                return false;
            }

            if (other.m_UnitInfo == unit.m_UnitInfo && _signs.TryGetValue(other, out var sign) && sign.m_Look.Active
                && Vec2.Distance(other.m_Pos, unit.m_Pos) < reach)
            {
                return true;
            }
        }

        return false;
    }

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
            sign.Aside *= MathF.Max(1 - (Returning * Time.Delta), 0);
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
        var way = one.Place - other.Place;
        var distance = way.Length();
        if (distance < Room)
        {
            var direction = distance > 0 ? way / distance : Vector2.UnitX;
            var step = direction * ((Room - distance) * MathF.Min(Parting * Time.Delta, 1) / 2);
            one.Aside = Limit(one.Aside + step);
            other.Aside = Limit(other.Aside - step);
        }
    }

    private static Vector2 Limit(Vector2 aside) => aside * MathF.Min(FarthestAside / MathF.Max(aside.Length(), FarthestAside), 1);
}
