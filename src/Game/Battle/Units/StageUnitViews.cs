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

    /// <summary>What only switches does so at one end or the other, and not to and fro between them.</summary>
    private const float CrowdedFrom = 0.7f;
    private const float CalmFrom = 0.3f;

    private readonly Dictionary<Battle_StageUnit, StageUnitView> _views = [];

    /// <summary>How crowded the field is, from 0 to 1.</summary>
    public float Crowd { get; private set; }

    /// <summary>There is no room for what a player can do without.</summary>
    public bool IsCrowded { get; private set; }

    /// <summary>The unit's figure; none for carriers of skill cards and units that are gone.</summary>
    public StageUnitView Find(Battle_StageUnit unit) => _views.GetValueOrDefault(unit);

    protected override void OnStep()
    {
        var now = Math.Clamp((_views.Count - FewUnits) / (ManyUnits - FewUnits), 0, 1);
        Crowd += Math.Clamp(now - Crowd, -Time.Delta / Settling, Time.Delta / Settling);
        IsCrowded = Crowd > (IsCrowded ? CalmFrom : CrowdedFrom);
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
