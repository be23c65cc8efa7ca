using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Pools the effects of the battlefield: in a crowded battle, a hundred of them start and end every second.</summary>
public sealed class EffectStore : Component
{
    private readonly Dictionary<string, Stack<FieldEffect>> _waiting = [];
    private readonly List<FieldEffect> _released = [];

    /// <summary>Starts an effect. Null if there is none with that name.</summary>
    public FieldEffect? Take(string name, Spot at, EffectPlane plane = EffectPlane.Figures)
    {
        var effect = _waiting.TryGetValue(name, out var alike) && alike.Count > 0 ? alike.Pop() : Make(name);
        effect?.Show(at, plane);
        return effect;
    }

    internal void ReturnToPoolWhenOver(FieldEffect effect) => _released.Add(effect);

    internal void ReturnToPool(FieldEffect effect)
    {
        effect.Hide();
        _waiting[effect.Name].Push(effect);
    }

    protected override void OnStep()
    {
        var kept = 0;
        for (var i = 0; i < _released.Count; i++)
        {
            var effect = _released[i];
            if (effect.IsOver)
            {
                ReturnToPool(effect);
            }
            else
            {
                _released[kept++] = effect;
            }
        }

        _released.RemoveRange(kept, _released.Count - kept);
    }

    private FieldEffect? Make(string name)
    {
        if (AppManager.Resource.Scene_Effect(name) is not { } node)
        {
            return null;
        }

        node.Name = name;
        _waiting.TryAdd(name, []);
        return new FieldEffect(this, node);
    }
}
