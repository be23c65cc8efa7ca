using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An image of a battlefield.</summary>
public sealed class Stage_BattleSprite : Component
{
    public void LoadSprite(string sprFile) => Node.Get<Picture>().Sprite = AppManager.Resource.LoadSprite_Single(eCacheType.Temp, sprFile);
}
