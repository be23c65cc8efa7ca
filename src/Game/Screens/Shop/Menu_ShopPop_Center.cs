using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The middle of a product's window: what there is to buy.</summary>
public abstract class Menu_ShopPop_Center : Component
{
    public abstract void Setup(SHOP_DATA product);
}
