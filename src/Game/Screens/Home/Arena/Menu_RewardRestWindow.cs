using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shown when the arena gives no more rewards today: the player can fight anyway, or buy another day's rewards first.</summary>
public sealed class Menu_RewardRestWindow : Menu_PopupWindowBase
{
    /// <summary>Filled with the daily number of rewarded battles.</summary>
    public MessageLabel m_Text_Main;

    public Label m_Text_UseEnagy;
    public Label m_Text_HaveEnagy;

    private Action _startAction;

    public void Setup(Action startAction)
    {
        _startAction = startAction;
        m_Text_Main.SetLabelValue(AppConfig.BATTLE_REWARD_LIMIT);
        m_Text_UseEnagy.Text = Count(AppConfig.BATTLE_REWARD_RESET);
        RefreshParameters();
    }

    public override void RefreshParameters() => m_Text_HaveEnagy.Text = Count(AppManager.UserData.GetEnergy());

    public void Click_Start() => _startAction();

    public void Click_Reset() => Scene_MenuCube.Instance.AskForEnergy(
        "mesCstatus_Reset_Use_Enegy", AppConfig.BATTLE_REWARD_RESET, () => Ask(new SERVER_TASK_RESET(), _ => _startAction()));

    private static string Count(int number) => string.Create(CultureInfo.InvariantCulture, $"x{number}");
}
