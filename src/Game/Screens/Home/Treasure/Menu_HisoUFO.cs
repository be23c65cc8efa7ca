using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The balloon that brings the chests collected over time to the battle face, or shows the time until the next one.</summary>
public sealed class Menu_HisoUFO : Component
{
    private const float SpeedIn = 5;
    private const float SpeedOut = 10;

    public TapArea m_RaycastTarget;
    public Node[] m_NodeChest = [];
    public Node m_NodeTime;
    public Label m_Text_RemainTime;

    /// <summary>Where it waits, above the visible area of any window.</summary>
    private static readonly Vector3 OutPos = new(5, 12, 0);

    private GIFT_DATA? _giftData;
    private Vector3 _basePos;
    private Vector3 _movePos = OutPos;
    private Vector3? _inPos;
    private double _startTime;
    private float _moveTime;
    private int _timeIndex = -1;

    /// <param name="isTaken">Whether the player has just taken the chests; schedules a reminder of the next one if none are left.</param>
    public void SetTimeBonus(GIFT_DATA bonus, bool isTaken)
    {
        _giftData = bonus;
        _timeIndex = -1;
        if (isTaken && TimeGift.Of(bonus) is { Chests: 0 } gift)
        {
            Reminder.Schedule(gift.Left, "mesPush_Omake_01", badge: 1);
        }
    }

    /// <summary>If it is still leaving, it comes back afterwards.</summary>
    public void SetMoveIN(Vector3 target) => _inPos = target;

    public void SetMoveOut()
    {
        _inPos = null;
        Fly(OutPos, SpeedOut);
    }

    public void ClickChest() => Scene_MenuCube.Instance.ClickHisoChest();

    protected override void OnCreate() => Node.LocalPosition = OutPos;

    protected override void OnStep()
    {
        var done = _moveTime > 0 ? Math.Min(Time.Since(_startTime) / _moveTime, 1) : 1;
        Node.LocalPosition = Vector3.Lerp(_basePos, _movePos, Util.easeInOutQuad(done, 0, 1, 1));
        if (_inPos is { } target && done >= 1)
        {
            _inPos = null;
            Fly(target, SpeedIn);
        }

        UpdateTimeUFO();
    }

    private void Fly(Vector3 target, float speed)
    {
        if (target != _movePos)
        {
            (_basePos, _movePos, _startTime) = (Node.LocalPosition, target, Time.Now);
            _moveTime = Vector3.Distance(_basePos, target) / speed;
        }
    }

    /// <summary>Updates once per second.</summary>
    private void UpdateTimeUFO()
    {
        var second = (int)Time.Now;
        if (_giftData is null || second == _timeIndex)
        {
            return;
        }

        _timeIndex = second;
        var gift = TimeGift.Of(_giftData);
        m_RaycastTarget.TakesTaps = gift.Chests > 0;
        foreach (var (place, chest) in m_NodeChest.Index())
        {
            chest.Active = place < gift.Chests;
        }

        m_NodeTime.Active = gift.Chests == 0;
        m_Text_RemainTime.Text = AppDateTime.GetBeforStringS(gift.Left);
    }
}
