using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A featured unit: its picture in the globe, its abilities, and its walking animation.</summary>
[UsesAnimation(Sets = "change")]
public sealed class Menu_GachaPopupPict : Component
{
    public Picture m_Pict;
    public Picture m_NamePlate;
    public Label m_Name;
    public Picture m_Class;
    public Picture m_Feature;
    public Picture m_Cost;
    public Label m_Text_Pop;
    public Label m_Skill_Pop;

    /// <summary>Shows which kind of units it beats.</summary>
    public Node m_Node_Diagram;

    public Picture m_Strong;
    public Picture m_Weak;
    public WalkingUnit m_UnitAnim;
    public Animator m_Animator;

    public M_UNIT_PARAM Unit { get; private set; }

    public void Setup(M_UNIT_PARAM unit)
    {
        Unit = unit;
        var images = AppManager.Resource;
        m_Pict.Sprite = images.LoadUnitPict(unit.m_UnitID, 0);
        m_NamePlate.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_PLATE_CLASS, unit.m_ClassID);
        m_Name.Text = unit.GetName();
        m_Class.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unit.m_ClassID);
        m_Feature.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, (int)unit.m_Feature);
        m_Cost.Sprite = images.GetResAtlasSpr(eAtlas.NUMBER_G, unit.m_Cost);
        m_Text_Pop.Text = M_MESSAGE_MULTI_DICT.GetText($"mesGacha_{unit.m_UnitID:D5}");
        m_Skill_Pop.Text = M_MESSAGE_MULTI_DICT.GetText($"mesGacha_{unit.m_UnitID:D5}_skill");
        m_UnitAnim.Setup(unit);
        ShowDiagram((int)unit.m_Feature);
        m_Animator.SetTrigger("change");
    }

    private void ShowDiagram(int feature)
    {
        var beaten = M_COMPATIBILITY_DICT.Instance.m_Feature.GetValueOrDefault(feature)?
            .Where(rate => rate.Value > 1)
            .Select(rate => rate.Key)
            .FirstOrDefault() ?? 0;
        m_Node_Diagram.Active = beaten > 0;
        if (beaten > 0)
        {
            m_Strong.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, feature);
            m_Weak.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, beaten);
        }
    }
}
