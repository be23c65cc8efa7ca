using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The balloon that comes by the battle face with the chests that the hours have filled, or tells when the next one is full.</summary>
public sealed class Menu_HisoUFO : Component
{
    private const float SpeedIn = 5;
    private const float SpeedOut = 10;

    public TapArea m_RaycastTarget;
    public Node[] m_NodeChest = [];
    public Node m_NodeTime;
    public Label m_Text_RemainTime;

    /// <summary>Where it waits, above every window.</summary>
    private static readonly Vector3 m_Out_Pos = new(5, 12, 0);

    private GIFT_DATA m_GiftData;
    private Vector3 m_Base_Pos;
    private Vector3 m_Move_Pos = m_Out_Pos;
    private float m_StartTime;
    private float m_Move_Time;
    private int m_TimeIndex = -1;

    /// <param name="isTaken">The player has just taken the chests: who has none left is reminded of the next one.</param>
    public void SetTimeBonus(GIFT_DATA bonus, bool isTaken)
    {
        m_GiftData = bonus;
        m_TimeIndex = -1;
        if (isTaken && TimeGift.Of(bonus) is { Chests: 0 } gift)
        {
            Reminder.Schedule(gift.Left, "mesPush_Omake_01", badge: 1);
        }
    }

    public void SetMoveIN(Vector3 target) => Fly(target, SpeedIn);

    public void SetMoveOut() => Fly(m_Out_Pos, SpeedOut);

    public void ClickChest() => Scene_MenuCube.Instance.ClickHisoChest();

    protected override void OnCreate() => Node.LocalPosition = m_Out_Pos;

    protected override void OnStep()
    {
        var done = m_Move_Time > 0 ? Math.Min((Time.Now - m_StartTime) / m_Move_Time, 1) : 1;
        Node.LocalPosition = Vector3.Lerp(m_Base_Pos, m_Move_Pos, Util.easeInOutQuad(done, 0, 1, 1));
        UpdateTimeUFO();
    }

    private void Fly(Vector3 target, float speed)
    {
        if (target != m_Move_Pos)
        {
            (m_Base_Pos, m_Move_Pos, m_StartTime) = (Node.LocalPosition, target, Time.Now);
            m_Move_Time = Vector3.Distance(m_Base_Pos, target) / speed;
        }
    }

    /// <summary>Once a second.</summary>
    private void UpdateTimeUFO()
    {
        var second = (int)Time.Now;
        if (m_GiftData is null || second == m_TimeIndex)
        {
            return;
        }

        m_TimeIndex = second;
        var gift = TimeGift.Of(m_GiftData);
        m_RaycastTarget.TakesTaps = gift.Chests > 0;
        foreach (var (place, chest) in m_NodeChest.Index())
        {
            chest.Active = place < gift.Chests;
        }

        m_NodeTime.Active = gift.Chests == 0;
        m_Text_RemainTime.Text = AppDateTime.GetBeforStringS(gift.Left);
    }
}
