using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The header's stars. One comes back every hour until the cap; the server counts the same way, so nothing is sent.</summary>
public sealed class Menu_StarRecovery : Component
{
    public Label m_StarNum;

    /// <summary>Time until the next star.</summary>
    public Label m_RemainTime;

    public Node m_Timer;

    private T_ITEM m_T_ITEM;
    private M_ITEM m_M_ITEM;

    /// <summary>Adds the stars of all full hours that have passed; the rest of an hour goes on counting.</summary>
    public static bool RecoveryItem(T_ITEM stars, M_ITEM row)
    {
        if (stars.m_Num >= row.m_TypeValue || !DateText.TryParse(stars.m_ExpireDatetime, out var last))
        {
            return false;
        }

        var now = AppDateTime.GetNow();
        var hours = (int)(now - last).TotalHours;
        if (hours < 1)
        {
            return false;
        }

        var isFull = stars.m_Num + hours >= row.m_TypeValue;
        stars.m_Num = isFull ? row.m_TypeValue : stars.m_Num + hours;
        stars.m_ExpireDatetime = DateText.Write(isFull ? now : last.AddHours(hours));
        return true;
    }

    public void Setup()
    {
        m_T_ITEM = AppManager.UserData.FindHaveItemID(ITEM_ID.STAR);
        m_M_ITEM = M_ITEM_DICT.Instance.Find(ITEM_ID.STAR);
        UpdateScore();
    }

    protected override void OnStep()
    {
        if (m_T_ITEM is not null && m_T_ITEM.m_Num < m_M_ITEM.m_TypeValue)
        {
            UpdateScore();
        }
    }

    private void UpdateScore()
    {
        var (cap, most) = (m_M_ITEM.m_TypeValue, m_M_ITEM.m_Max);
        if (m_T_ITEM is not null)
        {
            RecoveryItem(m_T_ITEM, m_M_ITEM);
        }

        var stars = m_T_ITEM?.m_Num ?? 0;
        if (stars >= cap && cap < most)
        {
            m_StarNum.Text = $"<color=#FF8000>{stars}</color>/{most}";
            m_Timer.Active = false;
            return;
        }

        m_StarNum.Text = $"{stars}/{cap}";
        m_Timer.Active = stars < most;
        m_RemainTime.Text = stars >= cap ? "----" : RemainingTime();
    }

    private string RemainingTime() => DateText.TryParse(m_T_ITEM?.m_ExpireDatetime, out var last)
        ? AppDateTime.GetRemainStringL(AppDateTime.GetNow() - last.AddHours(1))
        : "none";
}
