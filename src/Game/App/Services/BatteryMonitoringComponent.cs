using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells players once that their battery runs low.</summary>
public sealed class BatteryMonitoringComponent : Component
{
    private const float LowLevel = 0.3f;

    private static bool m_IsCaution;

    /// <summary>Seconds between two looks.</summary>
    public float m_WaitTimer = 60;

    private float m_Timer;

    /// <summary>What is left while the battery is being drained; tests put theirs in its place.</summary>
    public static Func<float?> DrainedBattery { get; set; } = SystemPower.DrainedBattery;

    protected override void OnStep()
    {
        m_Timer += Time.Delta;
        if (m_IsCaution || m_Timer <= m_WaitTimer)
        {
            return;
        }

        m_Timer = 0;
        if (DrainedBattery() <= LowLevel)
        {
            m_IsCaution = true;
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesCom_LowBattery"), null);
        }
    }
}
