/*
 * Lets developers flip debug switches and move to other scenes; the boxes are filled from the
 * manager once, at creation, and from then on each step copies their state back to it.
 */
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Developers' switches, and the way to their scenes.</summary>
public sealed class Menu_SettingWindow : Menu_PopupWindowBase
{
    public Simple_CheckBox m_DebugMode;
    public Simple_CheckBox m_UnitDebugMode;
    public Label m_ModeText;

    private static AppManager Manager => AppManager.Instance;

    public void ClickTitle() => Go(nameof(AppManager.eScene.LoginTitle));

    public void ClickUnitSetting() => Go("UnitSetting");

    public void ClickSystemDebug() => Go("SystemSetting");

    /// <summary>
    /// Any mode other than CPU becomes CPU; only CPU becomes HUMAN.
    /// </summary>
    public void ClickMode() => Manager.GameMode = Manager.GameMode == eGameMode.CPU ? eGameMode.HUMAN : eGameMode.CPU;

    protected override void OnCreate()
    {
        base.OnCreate();
        // Must happen before the first step, which would otherwise write the boxes' initial state
        // over the manager's flags.
        m_DebugMode.isOn = Manager.isDebugMode;
        m_UnitDebugMode.isOn = Manager.isUnitDebugMode;
    }

    protected override void OnStep()
    {
        m_ModeText.Text = Manager.GameMode == eGameMode.CPU ? "MODE:CPU" : "MODE:Human";
        (Manager.isDebugMode, Manager.isUnitDebugMode) = (m_DebugMode.isOn, m_UnitDebugMode.isOn);
    }

    private void Go(string scene)
    {
        ClickClose();
        // Set before the scene changes, whichever scene was asked for.
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.TEAM);
        Manager.ChangeScene(scene, loadingInfo: true);
    }
}
