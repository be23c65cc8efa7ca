using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A day of a login bonus sheet: a sprout with the day's reward, which opens when it is stamped. Earlier rewards are grey.</summary>
[UsesAnimation(Sets = "type")]
public sealed class Menu_LoginBonusDay : Component
{
    public Menu_IconCommon m_Icon;
    public Label m_Num;
    public Label m_Day;
    public Animator m_Animator;

    private enum eLook
    {
        Opens = 1,
        WasOpened = 2,
        ToCome = 3,
        OpenAtOnce = 4,
    }

    public void Setup(LoginSheet sheet, int day)
    {
        var row = sheet.Row;
        m_Icon.Setup_ApplyType(LoginSheet.LookOf(row.m_ApplyTypeArray[day]), row.m_ApplyIDArray[day], "login_item_{0}");
        m_Icon.SetColor_OnOff(day >= sheet.First);
        m_Num.Text = string.Create(CultureInfo.InvariantCulture, $"x{row.m_ApplyNumArray[day]}");
        m_Day.Text = sheet.DayName(day);
        Show(day < sheet.First ? eLook.WasOpened : eLook.ToCome);
    }

    public void Open(bool atOnce) => Show(atOnce ? eLook.OpenAtOnce : eLook.Opens);

    private void Show(eLook look) => m_Animator.SetInt("type", (int)look);
}
