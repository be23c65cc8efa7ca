using System.Numerics;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The colour of the ground at every point of a battlefield: grass in three tones, roads, courts, paving and water. Kept paler and softer
/// than figures. Positions are in hundredths of a field unit, y down, as in pictures.
/// </summary>
public sealed class Ground
{
    private static readonly Vector3 Ink = Materials.ToVector(Palette.Ink);

    private readonly Vector3[] _grass;
    private readonly Vector3[] _road;
    private readonly Vector3[] _paving;
    private readonly Vector3[] _water;
    private readonly Vector3[] _earth;
    private readonly IReadOnlyList<RecipeLine> _lines;
    private readonly RoadMap _roads;
    private readonly (float Y, float Half)[] _rivers;
    private readonly (Vector2 Centre, Vector2 Radius)[] _ponds;
    private readonly (Vector2 Centre, float Radius, Vector3? Color)[] _courts;

    public Ground(StageRecipe stage)
    {
        _lines = stage.Lines;
        var theme = stage.Line("ground");
        IsIndoors = theme.Has("indoors");
        _grass = Tones("grass", "#A5CB5F,#B9DA6E,#8DB955,#6E9E4E");
        _road = Tones("road", "#EBCB93,#F8E0B0,#CFA06C");
        _paving = Tones("paving", "#D9CFC6,#F0E8DA,#A99DAC");
        _water = Tones("water", "#55B4DC,#8AD8EC,#3585BE,#E6FBF6");
        _earth = Tones("earth", "#B98458,#7E5145");
        _roads = new RoadMap(Named("road").Select(l => (Smooth(l.Points("path")), l.Number("width", .66f) * 50)).ToArray());
        _rivers = Named("river").Select(l => (-l.Number("y") * 100, l.Number("width", .9f) * 50)).ToArray();
        _ponds = Named("pond").Select(l => (Place(l), StageRecipe.Pair(l, "size") * 50)).ToArray();
        _courts = Named("court").Select(l => (Place(l), l.Number("radius", 1.45f) * 100, Side(l.Word("side", "none")))).ToArray();

        Vector3[] Tones(string key, string usual) =>
            theme.Word(key, usual).Split(',').Select(c => Materials.ToVector(SKColor.Parse(c))).ToArray();
    }

    /// <summary>Indoors there are boards in place of grass, and carpets in place of roads.</summary>
    public bool IsIndoors { get; }

    /// <summary>Whether plants and things can be placed here.</summary>
    public bool IsGrass(float x, float y) =>
        _roads.At(x, y) > 14 && WaterDepth(x, y) < -16 && _courts.All(c => FromCourt(c.Centre, x, y) > c.Radius + 14);

    public Vector3 ColorAt(float x, float y)
    {
        var wobble = IsIndoors ? 0 : Noise.Cloudy(x / 34, y / 22) - .5f;
        var color = IsIndoors ? AddCarpets(BoardAt(x, y), x, y) : AddRoads(GrassAt(x, y), x, y, wobble);
        foreach (var court in _courts)
        {
            color = AddCourt(color, court, x, y, wobble);
        }

        return AddWater(color, x, y);
    }

    private static Vector2 Place(RecipeLine line) => StageRecipe.Pair(line, "at") * new Vector2(100, -100);

    private static Vector3? Side(string name) => name switch
    {
        "own" => Materials.ToVector(Palette.Teal),
        "opposing" => Materials.ToVector(Palette.Coral),
        "none" => null,
        _ => throw new FormatException($"A court belongs to own, opposing or none, not \"{name}\"."),
    };

    private static Vector2[] Smooth(Vector3[] path) => Enumerable.Range(0, path.Length * 10 + 1)
        .Select(i => Curves.Through(path, i / (path.Length * 10f))).Select(p => new Vector2(p.X * 100, p.Y * -100)).ToArray();

    private static float FromCourt(Vector2 centre, float x, float y) => new Vector2(x - centre.X, (y - centre.Y) / .56f).Length();

    /// <summary>1 inside and 0 outside, with a smooth transition of one pixel.</summary>
    private static float Cover(float depth) => Math.Clamp(depth + .5f, 0, 1);

    private IEnumerable<RecipeLine> Named(string part) => _lines.Where(l => l.Part == part);

    private Vector3 GrassAt(float x, float y)
    {
        var patches = Noise.Cloudy(x / 95, y / 58);
        var color = Vector3.Lerp(_grass[0], _grass[1], Curves.Step(.52f, .55f, patches) * .85f);
        color = Vector3.Lerp(color, _grass[2], Curves.Step(.40f, .37f, patches) * .75f);
        var isPaleSquare = ((int)MathF.Floor(x / 76.5f) + (int)MathF.Floor(y / 48) & 1) == 0;
        color = Vector3.Lerp(color, isPaleSquare ? _grass[1] : _grass[2], .16f);
        return color * (1 + (MathF.Round(Noise.Cloudy(x / 26 + 9, y / 15) * 5) / 5 - .5f) * .05f);
    }

    private Vector3 BoardAt(float x, float y)
    {
        const float Width = 44;
        const float Length = 290;
        var (across, column) = (x / Width, (int)MathF.Floor(x / Width));
        var along = (y / Length) + Noise.At(column, 3);
        var tone = MathF.Round(Noise.At(column, (int)MathF.Floor(along)) * 4) / 4;
        var color = Vector3.Lerp(_grass[2], _grass[1], (tone * .7f) + (Noise.Smooth(x / 5, (y / 70) + column) * .3f));
        var (side, end) = (Curves.Fraction(across), Curves.Fraction(along));
        var gap = MathF.Min(MathF.Min(side, 1 - side) * Width, MathF.Min(end, 1 - end) * Length);
        return Vector3.Lerp(_grass[3], color, Curves.Step(.6f, 2.2f, gap));
    }

    /// <summary>The second of the road's tones is a line along the carpet's edge.</summary>
    private Vector3 AddCarpets(Vector3 color, float x, float y)
    {
        var inside = -_roads.At(x, y);
        var cloth = Vector3.Lerp(_road[0], _road[2], (((int)MathF.Floor(x / 12) + (int)MathF.Floor(y / 8)) & 1) * .12f);
        cloth = Vector3.Lerp(cloth, _road[1], Cover(inside - 5) * Cover(9 - inside));
        return Vector3.Lerp(Vector3.Lerp(color, _grass[3], Cover(inside + 4) * .7f), cloth, Cover(inside));
    }

    private Vector3 AddRoads(Vector3 color, float x, float y, float wobble)
    {
        var distance = _roads.At(x, y) + wobble * 22;
        if (distance > 4)
        {
            return color;
        }

        var patches = Noise.Cloudy(x / 20 + 3, y / 11);
        var sand = Vector3.Lerp(_road[0], _road[1], Curves.Step(.54f, .60f, patches));
        sand = Vector3.Lerp(sand, _road[2], Curves.Step(.36f, .31f, patches) * .5f);
        sand = Vector3.Lerp(sand, _road[2], Cover(distance + 5) * .8f);
        sand = AddPebble(sand, x, y);
        color = Vector3.Lerp(color, _grass[3], Cover(3.5f - distance) * .85f);
        return Vector3.Lerp(color, sand, Cover(-distance));
    }

    private Vector3 AddPebble(Vector3 sand, float x, float y)
    {
        var (column, row) = ((int)MathF.Floor(x / 19), (int)MathF.Floor(y / 12));
        var luck = Noise.At(column, row + 90);
        if (luck < .80f)
        {
            return sand;
        }

        var right = x - (column + .5f) * 19 - (Noise.At(column, row) - .5f) * 8;
        var down = (y - (row + .5f) * 12 - (Noise.At(row, column) - .5f) * 4) * 1.6f;
        var inside = 2.6f + luck * 3 - MathF.Sqrt(right * right + down * down);
        var stone = down < 0 ? _paving[1] : _paving[0];
        return Vector3.Lerp(Vector3.Lerp(sand, _road[2] * .92f, Cover(inside + 1.5f)), stone, Cover(inside));
    }

    /// <summary>Rings of flagstones; the second ring from the outside has the colour of its side.</summary>
    private Vector3 AddCourt(Vector3 color, (Vector2 Centre, float Radius, Vector3? Color) court, float x, float y, float wobble)
    {
        var radius = FromCourt(court.Centre, x, y);
        var edge = court.Radius + wobble * 12 - radius;
        if (edge < -12)
        {
            return color;
        }

        const float RingWidth = 27;
        var ring = (int)(radius / RingWidth);
        var count = ring * 6 + 6;
        var around = MathF.Atan2((y - court.Centre.Y) / .56f, x - court.Centre.X) / Curves.Turn * count + ring * .37f;
        var stone = Vector3.Lerp(_paving[0], _paving[1], MathF.Round(Noise.At(ring * 31 + (int)MathF.Floor(around), 7) * 4) / 4 * .8f);
        if (court.Color is { } side && ring == (int)(court.Radius / RingWidth) - 2)
        {
            stone = Vector3.Lerp(stone, side, .38f);
        }

        var inRing = radius / RingWidth - ring;
        var inStone = Curves.Fraction(around);
        var gap = MathF.Min(MathF.Min(inRing, 1 - inRing) * RingWidth, MathF.Min(inStone, 1 - inStone) * Curves.Turn * radius / count);
        stone = Vector3.Lerp(stone, Vector3.One, inRing > .72f ? .14f : 0);
        stone = Vector3.Lerp(_paving[2] * .92f, stone, Curves.Step(.7f, 2.2f, gap));
        color = Vector3.Lerp(color, _grass[3], Cover((edge + 10) / 2) * .8f);
        return Vector3.Lerp(color, stone, Cover(edge));
    }

    /// <summary>The depth of water at a point; negative on land.</summary>
    private float WaterDepth(float x, float y)
    {
        var depth = float.MinValue;
        var shore = (Noise.Smooth(x / 46, 3) - .5f) * 14 + (Noise.Smooth(x / 15, 8) - .5f) * 5;
        foreach (var (middle, half) in _rivers)
        {
            depth = MathF.Max(depth, half - MathF.Abs(y - middle - (Noise.Smooth(x / 150, 21) - .5f) * 12) + shore * .5f);
        }

        foreach (var (centre, radius) in _ponds)
        {
            var away = (new Vector2(x, y) - centre) / radius;
            depth = MathF.Max(depth, (1 - away.Length()) * MathF.Min(radius.X, radius.Y) + (Noise.Cloudy(x / 30, y / 30) - .5f) * 14);
        }

        return depth;
    }

    /// <summary>The far bank shows its face of earth; the near one only its edge.</summary>
    private Vector3 AddWater(Vector3 color, float x, float y)
    {
        const float Bank = 15;
        var depth = _rivers.Length + _ponds.Length > 0 ? WaterDepth(x, y) : float.MinValue;
        if (depth < -7)
        {
            return color;
        }

        var above = WaterDepth(x, y - Bank);
        color = Vector3.Lerp(color, _grass[1], Cover(depth + 6) * .8f);
        color = Vector3.Lerp(color, Ink * 1.15f, Cover(depth + 2.4f));
        var crumbs = Noise.Smooth(x / 13, 44 + MathF.Floor(y / 9)) > .6f ? .22f : 0;
        var face = Vector3.Lerp(_earth[0], _earth[1], Math.Clamp(depth / Bank, 0, 1) * .8f + crumbs);
        color = Vector3.Lerp(color, face, Cover(depth));

        var ripples = Noise.Cloudy(x / 44, y / 7 + x * .002f);
        var wave = Vector3.Lerp(_water[2], _water[0], Curves.Step(0, 22, above));
        wave = Vector3.Lerp(wave, _water[1], Curves.Step(.60f, .62f, ripples) * .8f);
        wave = Vector3.Lerp(wave, _water[2], Curves.Step(.34f, .32f, ripples) * .35f);
        wave = Vector3.Lerp(wave, _water[3], Cover(2.6f + Noise.Smooth(x / 9, 5) * 2 - above));
        var nearShore = MathF.Abs(depth - 5 - Noise.Smooth(x / 11, 9) * 3);
        wave = Vector3.Lerp(wave, _water[3], Cover(1.4f - nearShore) * .6f);
        return Vector3.Lerp(color, wave, Cover(MathF.Min(depth, above)));
    }
}
