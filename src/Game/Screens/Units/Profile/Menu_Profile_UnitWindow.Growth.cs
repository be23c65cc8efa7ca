using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The ways to improve the unit, each with its own window.</content>
public sealed partial class Menu_Profile_UnitWindow
{
    /// <summary>For class, level and skill.</summary>
    public Menu_Profile_UnitWindow_LvUp[] m_MenuLvUpWindow = [];

    /// <summary>What the window is showing.</summary>
    public enum eMode
    {
        MAIN = 1,

        /// <summary>A growth window is open.</summary>
        STEP = 2,
    }

    /// <summary>The growth window opened last; may already be closed.</summary>
    public Menu_Profile_UnitWindow_Step? m_Growth { get; private set; }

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
            m_Growth = Util.Create<Menu_Profile_UnitWindow_Step>(Node.Parent!);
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
