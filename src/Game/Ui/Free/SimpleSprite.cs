using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a built-in sprite by its path.</summary>
public sealed class SimpleSprite : Component
{
    public void LoadImage(string path) => Node.Get<Picture>().Sprite = Util.LoadSprite(path);
}
