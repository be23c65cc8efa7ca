using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a rotating loading mark until the picture has arrived, which is then shown in its own size.</summary>
public sealed class Image_Downloder : WebImage
{
    private const float TurnsASecond = 1;

    public override void Request(string url)
    {
        Show(AppManager.GameData.GetLoadingSprite());
        base.Request(url);
    }

    public override void SetTexture(Texture texture) => Show(texture.Whole);

    /// <summary>The loading mark continues.</summary>
    public override void Error() => Enabled = true;

    protected override void OnStep() => Node.LocalAngle -= 360 * TurnsASecond * Time.Delta;

    private void Show(Sprite sprite)
    {
        var picture = Node.Get<Picture>();
        picture.Sprite = sprite;
        picture.TakeSpriteSize();
        Node.LocalAngle = 0;
    }
}
