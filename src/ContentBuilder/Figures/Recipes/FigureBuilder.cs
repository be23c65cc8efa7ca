using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Builds a figure's model in a pose, part by part. Parts read their values through it, so that recipes can set all of them.
/// </summary>
public sealed class FigureBuilder
{
    /// <summary>How far an arm may stretch before the hand no longer reaches its target.</summary>
    private const float ArmStretch = 1.22f;

    private readonly Materials _materials;
    private readonly bool _isThing;
    private RecipeLine _line = RecipeLine.Parse("none");

    private FigureBuilder(Model model, Materials materials, Pose pose, bool isThing)
    {
        this._isThing = isThing;
        Model = model;
        Pose = pose;
        this._materials = materials;
    }

    public Model Model { get; }

    public Pose Pose { get; }

    public Build Build { get; private set; } = new();

    private Matrix4x4 Body =>
        Place.Squash(Pose.Squash) * Place.Roll(-Pose.Roll) * Place.Nod(Pose.Lean) * Place.Turn(Pose.Twist)
        * Place.At(Pose.Hip + new Vector3(0, Build.Hip, 0));

    /// <summary>The head follows the body only partly, so that it keeps looking in the walking direction.</summary>
    private Matrix4x4 Head =>
        Place.At(0, Build.Head * .82f, .02f)
        * Place.Roll(-Pose.HeadRoll) * Place.Nod(Pose.HeadNod - Build.LookUp - Pose.Lean * .85f)
        * Place.Turn(Pose.HeadTurn - Pose.Twist * .75f)
        * Place.At(0, Build.Neck, Build.NeckForward) * Body;

    public static void Make(Model model, FigureRecipe recipe, Materials materials, Pose pose) =>
        new FigureBuilder(model, materials, pose, isThing: false).AddAll(recipe.Name, recipe.Parts);

    /// <summary>Builds a thing without a body: every part stands on the ground unless it says otherwise.</summary>
    public static void MakeThing(Model model, string name, IReadOnlyList<RecipeLine> parts, Materials materials) =>
        new FigureBuilder(model, materials, new Pose(), isThing: true).AddAll(name, parts);

    public Material Material(string name) => _materials[name];

    public Material Material(string key, string otherwise) => _materials[_line.Word(key, otherwise)];

    /// <summary>Returns null when the recipe doesn't set it.</summary>
    public Material? Optional(string key) => _line.Word(key, "none") is var name && name == "none" ? null : _materials[name];

    public float Number(string key, float otherwise) => _line.Number(key, otherwise);

    public float[] Numbers(string key, params float[] otherwise) => _line.Numbers(key, otherwise);

    public Vector3 Point(string key, float x, float y, float z) => _line.Point(key, x, y, z);

    public Vector3[] Points(string key) => _line.Points(key);

    public string Word(string key, string otherwise) => _line.Word(key, otherwise);

    public bool Has(string word) => _line.Has(word);

    /// <summary>The actual position of a hand: a short arm may not reach the position in the pose.</summary>
    public Vector3 HandPoint(int side)
    {
        var shoulder = ShoulderPoint(side);
        var reach = (side > 0 ? Pose.Hand : Pose.OffHand) - shoulder;
        var longest = Build.Arm * 2 * ArmStretch;
        return shoulder + (reach.Length() > longest ? reach * (longest / reach.Length()) : reach);
    }

    public Vector3 ShoulderPoint(int side) => new(side * Build.Shoulder, Build.ShoulderHeight, 0);

    private void AddAll(string name, IReadOnlyList<RecipeLine> parts)
    {
        Model.Clear();
        foreach (var part in parts)
        {
            try
            {
                Add(part);
            }
            catch (FormatException error)
            {
                throw new FormatException($"{name}, {part.Part}: {error.Message}", error);
            }
        }
    }

    private void Add(RecipeLine part)
    {
        _line = part;
        if (part.Part == "build")
        {
            Build = Build.Read(part);
            return;
        }

        var (usualPlace, make) = PartLibrary.Find(part.Part);
        var place = PlaceOf(part.Word("on", _isThing ? "ground" : usualPlace));
        var moved = Place.Scale(part.Point("scale", Vector3.One)) * Place.Roll(part.Number("roll", 0)) * Place.Nod(part.Number("nod", 0))
            * Place.Turn(part.Number("turn", 0)) * Place.At(part.Point("at", Vector3.Zero));
        var copies = (int)part.Number("around", 1);
        for (var i = 0; i < copies; i++)
        {
            AddOnce(moved * Place.Turn(i * Curves.Turn / copies) * place, make);
            if (part.Has("both"))
            {
                AddOnce(moved * Place.Scale(-1, 1, 1) * place, make);
            }
        }

        part.CheckAllRead();
    }

    private void AddOnce(Matrix4x4 place, Action<FigureBuilder> make)
    {
        Model.Separate();
        Model.In(place, () => make(this));
    }

    private Matrix4x4 PlaceOf(string name) => name switch
    {
        "ground" => Matrix4x4.Identity,
        "body" => Body,
        "head" => Head,
        "hand" => Place.Aim(HandPoint(1), Pose.Aim, Pose.Front) * Body,
        "off-hand" => Place.Aim(HandPoint(-1), Pose.OffAim, Pose.OffFront) * Body,
        _ => throw new FormatException($"Nothing can be put on \"{name}\"."),
    };
}
