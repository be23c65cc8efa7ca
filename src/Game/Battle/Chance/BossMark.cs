using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a boss's name, class and level.</summary>
public sealed class BossMark : Component
{
    public Label m_Name;
    public Picture m_Class;
    public Label m_Level;

    public void Setup(BossInfo boss)
    {
        m_Name.Text = M_UNIT_PARAM_DICT.Instance.Get(boss.ID).GetName();
        m_Class.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, boss.CLASS_LV);
        m_Level.Text = boss.LV > UNIT_INFO.HighestShownLevel
            ? M_MESSAGE_MULTI_DICT.GetText("mesChance_Battle_07_01")
            : string.Create(CultureInfo.InvariantCulture, $"LV{boss.LV}");
    }
}
