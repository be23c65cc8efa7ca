using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>One cost of a step: the item, its price, and how many the player has. A tap shows where to get more.</summary>
public sealed class CostBox : Component
{
    private static readonly Rgba Unknown = new(1, 1, 0.2f, 1);

    public CostIcon m_Cost;
    public Label m_Name;
    public Image_Change m_Slot;
    public Image_Change m_Bar;

    /// <summary>Covers the part of the bar that copies of the unit have already paid.</summary>
    public Picture m_Bar_Copies;
    public Label m_Have;

    /// <summary>Of the player's amount when there is enough, and when there isn't.</summary>
    public Rgba[] m_HaveColours = [];

    /// <summary>Shown when the player has too little.</summary>
    public Node m_Help;

    private int _have;
    private int _count;
    private float _copiesCover;
    private double _paidSince;
    private float _payTime;

    /// <param name="copies">The part of the cost that copies have already paid.</param>
    /// <returns>Whether the player has enough.</returns>
    public bool Setup(int itemId, int count, int copies = 0)
    {
        _have = AppManager.UserData.GetHaveItemNum(itemId);
        _count = count;
        _payTime = 0;
        _copiesCover = (float)copies / Math.Max(count + copies, 1);
        var isEnough = _have >= count;
        m_Cost.Setup(itemId, count, isEnough);
        m_Slot.ChangeIndex(isEnough ? 0 : 1);
        m_Bar.ChangeIndex(isEnough ? 0 : 1);
        Show(spent: 0, cover: isEnough ? 1 : (float)(_have + copies) / (count + copies));
        m_Have.Tint = m_HaveColours[isEnough ? 0 : 1];
        m_Help.Active = !isEnough;
        var item = M_ITEM_DICT.Instance.Find(itemId);
        m_Name.Text = item?.GetName() ?? M_MESSAGE_MULTI_DICT.GetText("mesItem_Unknown", itemId);
        if (item is null)
        {
            m_Cost.m_Count.Tint = Unknown;
            m_Cost.m_Count.Text = string.Create(CultureInfo.InvariantCulture, $"???/{count}");
        }

        return isEnough;
    }

    /// <summary>Animates the payment: the cost and the player's amount count down together.</summary>
    public void CountDown(float seconds) => (_paidSince, _payTime) = (Time.Now, seconds);

    protected override void OnStep()
    {
        if (_payTime > 0)
        {
            var paid = Math.Min(Time.Since(_paidSince) / _payTime, 1);
            Show((int)(paid * _count), cover: 1 - paid);
            _payTime = paid < 1 ? _payTime : 0;
        }
    }

    private void Show(int spent, float cover)
    {
        m_Bar.Node.Get<Picture>().Fill = cover;
        m_Bar_Copies.Fill = Math.Min(_copiesCover, cover);
        m_Cost.SetCount(_count - spent);
        m_Have.Text = M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave") + (_have - spent).ToString(CultureInfo.InvariantCulture);
    }
}
