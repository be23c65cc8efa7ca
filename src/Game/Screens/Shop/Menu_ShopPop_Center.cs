using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The middle part of a product's window, which shows the product itself.</summary>
public abstract class Menu_ShopPop_Center : Component
{
    public abstract void Setup(SHOP_DATA product);
}
