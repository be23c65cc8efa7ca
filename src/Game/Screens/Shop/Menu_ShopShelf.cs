using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A shelf of a stall. The first one of a category has the category's sign.</summary>
public sealed class Menu_ShopShelf : Component
{
    /// <summary>The sign, which takes up space above the board.</summary>
    public Node m_Sign;

    public Label m_SignText;

    /// <summary>Has an image for each category.</summary>
    public Image_Change m_SignIcon;

    /// <summary>Explains the category.</summary>
    public PresetHelpWindow m_Help;

    /// <summary>Beside the sign, what is special about the category.</summary>
    public Picture m_Pickup;

    public Label m_PickupText;

    /// <summary>The board with its products.</summary>
    public Node m_Board;

    public Menu_ShopContent[] m_Products = [];

    /// <summary>Old Chest, shown on the last shelf if that is empty.</summary>
    public Node m_Keeper;

    /// <summary>Shown on the other empty shelves.</summary>
    public Node m_Flowers;

    public float HeightOf(ShopShelf shelf) => Node.Size.Y + (shelf.HasSign ? m_Sign.Size.Y : 0);

    public void Setup(Menu_ShopListWindow window, ShopShelf shelf, bool isLast)
    {
        m_Keeper.Active = isLast && shelf.Products.Count == 0;
        m_Flowers.Active = !isLast && shelf.Products.Count == 0;
        m_Sign.Active = shelf.HasSign;
        m_SignIcon.ChangeIndex(shelf.Category);
        if (shelf.HasSign)
        {
            ShowCategory(string.Create(CultureInfo.InvariantCulture, $"mesShop_Category_{shelf.Category:D2}"));
        }

        m_Board.LocalPosition = m_Board.LocalPosition with { Y = shelf.HasSign ? -m_Sign.Size.Y : 0 };
        foreach (var (place, product) in m_Products.Index())
        {
            product.Node.Active = place < shelf.Products.Count;
            if (place < shelf.Products.Count)
            {
                product.Setup(window, shelf.Products[place]);
            }
        }
    }
    /// <summary>Categories may have an explanation, a picture and a line of advertising besides their name.</summary>
    private void ShowCategory(string name)
    {
        var (info, pickup) = (name + "_info", name + "_pickup");
        m_SignText.Text = M_MESSAGE_MULTI_DICT.GetText(name);
        m_Help.Node.Active = M_MESSAGE_MULTI_DICT.IsText(info);
        m_Help.SetMessage(name, info);
        m_Pickup.Sprite = AppManager.Resource.LoadProductName(pickup + AppManager.LanguagePlace);
        m_Pickup.Enabled = m_Pickup.Sprite is not null;
        m_PickupText.Text = M_MESSAGE_MULTI_DICT.IsText(pickup) ? M_MESSAGE_MULTI_DICT.GetText(pickup) : "";
    }
}
