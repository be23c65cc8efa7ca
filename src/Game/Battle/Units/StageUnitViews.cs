using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Creates the figure of each unit on the field, and forwards the unit's events to it.</summary>
public sealed class StageUnitViews : Component, IBattleShow
{
    /// <summary>The field starts to be crowded at the first number of units, and is fully crowded at the second.</summary>
    private const float FewUnits = 18;
    private const float ManyUnits = 30;

    /// <summary>Seconds for a full change between calm and crowded, however fast units appear and fall.</summary>
    private const float Settling = 1.5f;

    /// <summary>A throng counts for positions within this distance.</summary>
    private const float Around = 0.8f;

    private readonly Dictionary<Battle_StageUnit, StageUnitView> _views = [];
    private readonly Throngs _throngs = new();
    private readonly Plates _plates = new();

    /// <summary>How crowded the whole field is, from 0 to 1.</summary>
    public float Crowd { get; private set; }

    /// <summary>The unit's figure; null for carriers of skill cards and removed units.</summary>
    public StageUnitView? Find(Battle_StageUnit unit) => _views.GetValueOrDefault(unit);

    /// <summary>Offset of the unit's figure in the view, where it can also be tapped.</summary>
    public Vector2 AsideOf(Battle_StageUnit unit) => Find(unit)?.Aside ?? default;

    /// <summary>The same including the depth, for effects on the unit.</summary>
    public Vector3 ShiftOf(Battle_StageUnit unit) => Find(unit)?.Shift ?? default;

    /// <summary>The same for a unit at exactly this position, for hits.</summary>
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
        // When time runs out with a draw, everybody stops as they stand.
        Node.Pace = Scene_Battle.Instance.Context is { EndOfTheMatch: true, IsTimeUp: true, m_WinnerPlayerSide: eFieldSide.NUM } ? 0 : 1;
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

    public void PushMessage_Damage(Battle_StageUnit unit, int damage) => Find(unit)?.ShowLoss();

    public void StartTapMotion(Battle_StageUnit unit) => Find(unit)?.SetTap();
}
