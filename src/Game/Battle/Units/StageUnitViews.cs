using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives every unit on the field its figure, and tells the figures what happens to them.</summary>
public sealed class StageUnitViews : Component, IBattleShow
{
    /// <summary>With so many units the field begins to be crowded, and with so many it is.</summary>
    private const float FewUnits = 18;
    private const float ManyUnits = 30;

    /// <summary>Seconds from a calm field to a crowded one, however fast units come and fall.</summary>
    private const float Settling = 1.5f;

    /// <summary>Whoever stands so near to a place makes it crowded.</summary>
    private const float Around = 0.8f;

    private readonly Dictionary<Battle_StageUnit, StageUnitView> _views = [];
    private readonly Throngs _throngs = new();
    private readonly Plates _plates = new();

    /// <summary>How crowded the whole field is, from 0 to 1.</summary>
    public float Crowd { get; private set; }

    /// <summary>The unit's figure; none for carriers of skill cards and units that are gone.</summary>
    public StageUnitView Find(Battle_StageUnit unit) => _views.GetValueOrDefault(unit);

    /// <summary>How far the unit has made room for others in the picture. It is tapped where it shows.</summary>
    public Vector2 AsideOf(Battle_StageUnit unit) => Find(unit)?.Aside ?? default;

    /// <summary>The same with how much nearer or farther it shows, for what hangs on the unit.</summary>
    public Vector3 ShiftOf(Battle_StageUnit unit) => Find(unit)?.Shift ?? default;

    /// <summary>The same for whoever stands exactly there, and is hit.</summary>
    public Vector3 ShiftAt(Vec2 place)
    {
        foreach (var (unit, view) in _views)
        {
            if (unit.m_Pos == place)
            {
                return view.Shift;
            }
        }

        return default;
    }

    /// <summary>How crowded it is at a point of the field, from 0 to 1.</summary>
    public float CrowdAt(Vec2 place)
    {
        var crowd = Crowd;
        foreach (var (unit, view) in _views)
        {
            if (view.Throng > crowd && Vec2.Distance(unit.m_Pos, place) < Around)
            {
                crowd = view.Throng;
            }
        }

        return crowd;
    }

    protected override void OnStep()
    {
        var now = Math.Clamp((_views.Count - FewUnits) / (ManyUnits - FewUnits), 0, 1);
        Crowd += Math.Clamp(now - Crowd, -Time.Delta / Settling, Time.Delta / Settling);
        _throngs.Step(_views.Values, Delta);
        _plates.Step(_views.Values, Delta);
    }

    public void UnitAdded(Battle_StageUnit unit)
    {
        if (unit.IsSkillUnit)
        {
            return;
        }

        var node = AppManager.Resource.Scene_Prefab("Stage_Unit");
        node.SetParent(Node);
        var view = node.Get<StageUnitView>();
        view.Show(unit);
        _views.Add(unit, view);
    }

    public void UnitRemoved(Battle_StageUnit unit)
    {
        if (_views.Remove(unit, out var view))
        {
            view.Node.Destroy();
        }
    }

    public void SetColorAnim(Battle_StageUnit unit, ColorAnim anim) => Find(unit)?.SetColorAnim(anim);

    public void StartTapMotion(Battle_StageUnit unit) => Find(unit)?.SetTap();
}
