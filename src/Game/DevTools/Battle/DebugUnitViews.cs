using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Adds a <see cref="DebugUnit"/> to every figure on the field.</summary>
public sealed class DebugUnitViews : Component
{
    private readonly Dictionary<Battle_StageUnit, DebugUnit> _marks = [];

    protected override void OnStep()
    {
        foreach (var gone in _marks.Where(mark => !mark.Value.IsAlive()).Select(mark => mark.Key).ToArray())
        {
            _marks.Remove(gone);
        }

        var scene = Scene_Battle.Instance;
        foreach (var unit in scene.Context.Players.SelectMany(player => player.m_BattleUnitList))
        {
            if (!_marks.ContainsKey(unit) && scene.m_UnitViews.Find(unit) is { } figure)
            {
                var mark = AppManager.Resource.Scene_Prefab(nameof(DebugUnit)).Get<DebugUnit>();
                mark.Node.SetParent(figure.Node);
                mark.Show(unit);
                _marks.Add(unit, mark);
            }
        }
    }

    protected override void OnDestroy()
    {
        foreach (var mark in _marks.Values.Where(mark => mark.IsAlive()))
        {
            mark.Node.Destroy();
        }
    }
}
