using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Developers' switches and commands for a running battle.</summary>
public sealed class Battle_DebugPopup : Menu_PopupWindowBase
{
    /// <summary>The computer's deck that developers have put together; it is used from the next battle on.</summary>
    private const int OwnComputerDeck = 2;

    public Simple_CheckBox m_AIExec;
    public Simple_CheckBox m_NetLog;
    public Simple_CheckBox m_DamageNum;
    public Simple_CheckBox m_UnitFlag;
    public Simple_CheckBox m_TisenDeck;
    public Simple_CheckBox m_TapsThrough;

    /// <summary>Says that the battle is in no relay room.</summary>
    public Label m_DebugText;

    /// <summary>Closes the window when tapped.</summary>
    public Node m_Outside;

    /// <summary>By <see cref="eDebugCommand"/>.</summary>
    public Node[] m_Commands;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    public void ClickDebugCommand(int command)
    {
        AnimClose(eResSE.SE_CLICK);
        Scene.DebugCommand((eDebugCommand)command);
    }

    public void ClickTapAll()
    {
        AnimClose(eResSE.SE_CLICK);
        Scene.AllUnitDebugTap();
    }

    /// <param name="block">If false, taps outside the window reach the battle.</param>
    public void ClickMask(bool block) => m_Outside.Active = Node.Get<Picture>().Enabled = block;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_AIExec.isOn = Scene.IsAIExec;
        m_NetLog.isOn = Scene.bDebugNetLog;
        m_DamageNum.isOn = Scene.bDebugDamageNum;
        m_UnitFlag.isOn = Scene.bDebugUnitFlag;
        m_TisenDeck.isOn = AppGlobalParam.m_CPUDeckFix == OwnComputerDeck;
        m_DebugText.Text = AppManager.GetConnectManager.IsJoinedRoom ? "" : "通信:OFF";
        Util.SetBtnEnable(m_AIExec.Node, !Scene.Context.IsShared);
        foreach (var (command, button) in m_Commands.Index())
        {
            Util.SetBtnEnable(button, Scene.MayOrder((eDebugCommand)command));
        }
    }

    protected override void OnStep()
    {
        ClickMask(!m_TapsThrough.isOn);
        Scene.IsAIExec = m_AIExec.isOn;
        Scene.bDebugNetLog = m_NetLog.isOn;
        Scene.bDebugDamageNum = m_DamageNum.isOn;
        Scene.bDebugUnitFlag = m_UnitFlag.isOn;
        if (m_TisenDeck.isOn != (AppGlobalParam.m_CPUDeckFix == OwnComputerDeck))
        {
            AppGlobalParam.m_CPUDeckFix = m_TisenDeck.isOn ? OwnComputerDeck : 0;
        }
    }
}
