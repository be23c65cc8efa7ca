using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Warns players once when their battery runs low.</summary>
public sealed class BatteryMonitoringComponent : Component
{
    private const float LowLevel = 0.3f;

    private static bool _isCaution;

    /// <summary>Seconds between two checks.</summary>
    public float m_WaitTimer = 60;

    private float _timer;

    /// <summary>The charge of a discharging battery; replaceable for tests.</summary>
    public static Func<float?> DrainedBattery { get; set; } = SystemPower.DrainedBattery;

    protected override void OnStep()
    {
        _timer += Time.Delta;
        if (_isCaution || _timer <= m_WaitTimer)
        {
            return;
        }

        _timer = 0;
        if (DrainedBattery() <= LowLevel)
        {
            _isCaution = true;
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesCom_LowBattery"));
        }
    }
}
