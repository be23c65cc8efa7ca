using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a picture of the bundle "product", such as a sign in the player's language, on its node.</summary>
public sealed class ProductPicture : Component
{
    public string m_Name = "";

    protected override void OnCreate() => Node.Get<Picture>().Sprite = AppManager.Resource.LoadProductName(m_Name);
}
