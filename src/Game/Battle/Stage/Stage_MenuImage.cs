using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An image of a battlefield on the home screen.</summary>
public sealed class Stage_MenuImage : Component
{
    private const float UnitsPerPixel = 0.01f;

    public void LoadSprite(string sprFile)
    {
        var picture = Node.Get<Picture>();
        picture.Sprite = AppManager.Resource.LoadSprite_Single(eCacheType.Temp, sprFile);
        if (picture.Sprite is not null)
        {
            Node.Size = picture.Sprite.FullSize * UnitsPerPixel;
        }
    }
}
