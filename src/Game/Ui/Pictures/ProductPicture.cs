using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Puts a certain picture of the bundle "product" beside it, such as a sign in the player's language.</summary>
public sealed class ProductPicture : Component
{
    public string m_Name = "";

    protected override void OnCreate() => Node.Get<Picture>().Sprite = AppManager.Resource.LoadProductName(m_Name);
}
