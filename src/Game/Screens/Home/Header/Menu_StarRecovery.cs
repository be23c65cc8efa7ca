using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The header's stars. One is restored every hour up to the cap; the server calculates the same, so nothing is sent.</summary>
public sealed class Menu_StarRecovery : Component
{
    public Label m_StarNum;

    /// <summary>Time until the next star.</summary>
    public Label m_RemainTime;

    public Node m_Timer;

    private T_ITEM? _item;
    private M_ITEM _itemRow;

    /// <inheritdoc cref="T_ITEM.Recover"/>
    public static bool RecoveryItem(T_ITEM stars, M_ITEM row) => stars.Recover(row.m_TypeValue);

    public void Setup()
    {
        _item = AppManager.UserData.FindHaveItemID(ITEM_ID.STAR);
        var row = M_ITEM_DICT.Instance.Find(ITEM_ID.STAR);
        Node.Active = row is not null;
        if (row is not null)
        {
            _itemRow = row;
            UpdateScore();
        }
    }

    protected override void OnStep()
    {
        if (_item is not null && _item.m_Num < _itemRow.m_TypeValue)
        {
            UpdateScore();
        }
    }

    private void UpdateScore()
    {
        var (cap, most) = (_itemRow.m_TypeValue, _itemRow.m_Max);
        if (_item is not null)
        {
            RecoveryItem(_item, _itemRow);
        }

        var stars = _item?.m_Num ?? 0;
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

    private string RemainingTime() => DateText.TryParse(_item?.m_ExpireDatetime ?? "", out var last)
        ? AppDateTime.GetRemainStringL(AppDateTime.GetNow() - last.AddHours(1))
        : "none";
}
