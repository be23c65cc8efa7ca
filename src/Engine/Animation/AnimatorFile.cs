using System.Collections.Concurrent;

namespace Quillmoor.Engine;

/// <summary>A parsed animator file: parameters, and layers of states with tracks and transitions (content/animations/README.md).</summary>
public sealed class AnimatorFile
{
    private readonly ConcurrentDictionary<string, bool> _unknown = new();
    private readonly Dictionary<string, AnimatorParameter> _parameters = [];
    private readonly ITemplateAssets? _assets;
    private readonly List<string> _spriteNames = [];
    private Sprite?[]? _sprites;

    private AnimatorFile(string name, ITemplateAssets? assets) => (Name, _assets) = (name, assets);

    public string Name { get; }

    /// <summary>For error messages; the extension tells it from a template of the same name.</summary>
    public string FileName => Name + ".animator";

    public IReadOnlyCollection<AnimatorParameter> Parameters => _parameters.Values;

    public IReadOnlyList<ContentError> Errors { get; private set; } = [];

    public IEnumerable<string> StateNames => Layers.SelectMany(l => l.States).Select(s => s.Name);

    /// <summary>Updates per second; 0 updates in every frame.</summary>
    public int StepsASecond { get; internal set; }

    internal List<LayerPlan> Layers { get; } = [];

    internal List<TargetPlan> Targets { get; } = [];

    /// <param name="assets">Provides the sprites used by tracks.</param>
    public static AnimatorFile Parse(string name, string text, ITemplateAssets? assets = null)
    {
        var file = new AnimatorFile(name, assets);
        file.Errors = new AnimatorReader(file).Read(text);
        return file;
    }

    /// <summary>Finds a parameter by name, or null; an unknown name is logged the first time.</summary>
    public AnimatorParameter? Find(string name)
    {
        if (_parameters.TryGetValue(name, out var parameter))
        {
            return parameter;
        }

        if (_unknown.TryAdd(name, true))
        {
            Log.Warning($"The animator {Name} has no parameter {name}.");
        }

        return null;
    }

    public bool Has(string parameter) => _parameters.ContainsKey(parameter);

    /// <summary>Sprites that tracks use but don't exist.</summary>
    public IEnumerable<ContentError> MissingAssets() =>
        _spriteNames.Where(n => LoadSprite(n) is null).Select(n => new ContentError(FileName, 0, $"There is no sprite {n}."));

    internal bool Add(AnimatorParameter parameter) => _parameters.TryAdd(parameter.Name, parameter);

    internal int AddTarget(TargetPlan target) => IndexIn(Targets, target);

    internal int AddSprite(string name) => IndexIn(_spriteNames, name);

    internal Sprite? Sprite(int index)
    {
        _sprites ??= _spriteNames.Select(name =>
        {
            var sprite = LoadSprite(name);
            if (sprite is null)
            {
                Log.Error($"{Name}: There is no sprite {name}.");
            }

            return sprite;
        }).ToArray();
        return _sprites[index];
    }

    private static int IndexIn<T>(List<T> list, T item)
    {
        var index = list.IndexOf(item);
        if (index < 0)
        {
            index = list.Count;
            list.Add(item);
        }

        return index;
    }

    private Sprite? LoadSprite(string name) => _assets?.Load(typeof(Sprite), name) as Sprite;
}
