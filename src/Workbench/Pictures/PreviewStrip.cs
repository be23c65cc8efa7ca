using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Shows effects in rows, each at several moments next to a figure, so that short ones can be judged in one picture.</summary>
internal sealed class PreviewStrip : Component
{
    private const float Scale = 0.5f;
    private const float FeetBelowMiddle = 0.576f;
    private const string Figure = "unit_high/unit_000003_anim_walk";

    private readonly List<(float Start, string Name, Node Place)> _waiting = [];
    private string[] _flags = [];
    private float _time;

    /// <param name="names">Templates of the bundle "effect", or prefixes of their names, separated by commas.</param>
    /// <param name="moments">Seconds, separated by commas.</param>
    /// <param name="option">
    /// seconds= as for all pictures, height=0.37 (height of the effect above a figure's feet; "no" for no figure), cell=1.25 (units for
    /// each), set=NAME,NAME=2 (animator parameters).
    /// </param>
    public static Node Make(string names, string moments, Func<string, string, string> option)
    {
        var strip = new Node("Strip").Add<PreviewStrip>();
        strip._flags = option("set", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        var seconds = Number(option("seconds", "1.5"));
        var cell = Number(option("cell", "1.25"));
        var folder = Path.Combine(Folders.Content, "templates", "effect");
        var y = 6.7f - (cell / 2);
        foreach (var name in names.Split(',').SelectMany(n => Directory.GetFiles(folder, Path.GetFileName(n) + "*.template")).Order())
        {
            var x = -3.8f + (cell / 2);
            foreach (var moment in moments.Split(','))
            {
                strip.Add(Path.GetFileNameWithoutExtension(name), seconds - Number(moment), new Vector3(x, y, 0), option("height", "0.37"));
                x += cell;
            }

            y -= cell;
        }

        return strip.Node;
    }

    protected override void OnStep()
    {
        _time += Time.Delta;
        foreach (var (_, name, place) in _waiting.Where(w => w.Start <= _time))
        {
            var effect = AppManager.Resource.Scene_Effect(name) ?? throw new ArgumentException($"There is no effect {name}.");
            effect.SetParent(place, false);
            if (effect.Find<Animator>() is { } animator)
            {
                foreach (var flag in _flags.Select(f => f.Split('=')).Where(f => animator.Has(f[0])))
                {
                    animator.SetInt(flag[0], flag.Length > 1 ? int.Parse(flag[1], CultureInfo.InvariantCulture) : 1);
                }
            }
        }

        _waiting.RemoveAll(w => w.Start <= _time);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private void Add(string name, float start, Vector3 at, string height)
    {
        var place = new Node(name, Node) { LocalPosition = at, LocalScale = new Vector3(Scale) };
        _waiting.Add((start, name, place));
        if (height != "no")
        {
            var feet = -Number(height);
            var figure = new Node("Figure", place) { LocalPosition = new Vector3(0, feet + FeetBelowMiddle, 0) }.Add<Picture>();
            (figure.Mode, figure.Sprite) = (PictureMode.Natural, BuiltInAssets.Current.Load<Sprite[]>(Figure)![0]);
            var label =
                new Node("Label", place) { LocalPosition = new Vector3(0, feet - 0.35f, 0), LocalScale = new Vector3(0.01f) }.Add<Label>();
            (label.Node.Size, label.Text, label.FontSize) = (new Vector2(300, 30), name, 20);
        }
    }
}
