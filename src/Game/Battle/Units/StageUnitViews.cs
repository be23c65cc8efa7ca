using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Gives every unit on the field its figure, and tells the figures what happens to them.</summary>
public sealed class StageUnitViews : Component, IBattleShow
{
    private readonly Dictionary<Battle_StageUnit, StageUnitView> _views = [];

    /// <summary>The unit's figure; none for carriers of skill cards and units that are gone.</summary>
    public StageUnitView Find(Battle_StageUnit unit) => _views.GetValueOrDefault(unit);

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
