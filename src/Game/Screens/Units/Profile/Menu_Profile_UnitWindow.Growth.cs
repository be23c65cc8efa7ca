using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The ways in which the unit can grow; each leads to the grove where it does.</content>
public sealed partial class Menu_Profile_UnitWindow
{
    /// <summary>Class, level, skill.</summary>
    public Menu_Profile_UnitWindow_LvUp[] m_MenuLvUpWindow = [];

    /// <summary>What the unit's player is at.</summary>
    public enum eMode
    {
        MAIN = 1,

        /// <summary>In the grove.</summary>
        STEP = 2,
    }

    /// <summary>The grove that was opened last; may be closed again.</summary>
    public Menu_Profile_UnitWindow_Step m_Growth { get; private set; }

    public eMode GetCurrentMode() => m_Growth.IsAlive() ? eMode.STEP : eMode.MAIN;

    public Menu_Profile_UnitWindow_Step.eDemo GetCurrentDemo() => m_Growth.IsAlive() ? m_Growth.m_DemoStep : default;

    public enum eStepType
    {
        LEVEL_UP = 0,
        SKILL_UP = 1,
        LIMIT_UP = 2,
    }

    /// <param name="type">An <see cref="eStepType"/>.</param>
    public void ClickGrow(int type)
    {
        if (_unitProfile is not null)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            m_Growth = Util.Create<Menu_Profile_UnitWindow_Step>(Node.Parent);
            m_Growth.Setup(_unitInfo.ID, _unitProfile, (eStepType)type);
        }
    }

    private void ShowGrowth()
    {
        foreach (var panel in m_MenuLvUpWindow)
        {
            panel.Setup(_unitInfo);
        }

        m_Tabs.Tabs[GrowthTab].m_Badge.Set(!_isViewMode && m_MenuLvUpWindow.Any(panel => panel.CanGrow));
    }
}
