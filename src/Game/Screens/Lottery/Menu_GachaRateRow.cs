using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A row of the drop rates. It is a heading for some of the capsules, a class, a unit or a stamp card.</summary>
public sealed class Menu_GachaRateRow : Component
{
    public Node m_Part;
    public Label m_PartText;
    public Node m_ClassIndex;
    public Picture m_ClassIcon;
    public Label m_ClassName;
    public Node m_Chara;
    public UnitFace m_Face;
    public Label m_Message;
    public Label m_Percent;
    public Node m_CardPlace;
    public Menu_GachaStampCard m_Card;

    public void ShowPart(string label)
    {
        Turn(m_Part);
        m_PartText.Text = M_MESSAGE_MULTI_DICT.GetText(label);
    }

    public void ShowClass(int unitClass)
    {
        Turn(m_ClassIndex);
        m_ClassIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, unitClass);
        m_ClassName.Text = M_CLASS_LIST.Instance.FindID(unitClass)?.GetName() ?? "";
    }

    public void ShowUnit(LotteryOdds.Line line)
    {
        Turn(m_Chara);
        m_Face.Setup(new T_UNIT_DATA { m_UnitID = line.Unit.m_UnitID, m_ClassID = line.Unit.m_ClassID });
        m_Message.Text = string.Create(CultureInfo.InvariantCulture, $"{line.Unit.GetName()} (x{line.Copies})");
        m_Percent.Text = line.Percent.ToString("F4", CultureInfo.InvariantCulture) + "%";
    }

    public void ShowCard(GACHA_DATA lottery, M_GACHA_STAMP card, int cards)
    {
        Turn(m_CardPlace);
        m_Card.Setup(lottery, card, cards);
    }

    private void Turn(Node face)
    {
        m_Part.Active = face == m_Part;
        m_ClassIndex.Active = face == m_ClassIndex;
        m_Chara.Active = face == m_Chara;
        m_CardPlace.Active = face == m_CardPlace;
    }
}
