using System.Numerics;
using Microsoft.AspNetCore.Http;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Pictures from the web, with a server that may send anything.</summary>
public sealed class WebImageTests : IDisposable
{
    private static readonly Vector2 Place = new(100, 100);

    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();
    private readonly Sprite _other = Sprite.Whole(new Texture(1, 1, new byte[4]), "other");

    public WebImageTests()
    {
        _web.Deploy(_game.Home);
        _game.StartOpen();
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Fact]
    public void A_players_picture_loads_in_the_requested_size_and_is_hidden_until_then()
    {
        _web.Answer = context => Send(context, Png(40, 20));
        var (image, picture) = Make<Image_DownloderToMaterial>();
        image.Request200x200(Address("face_bigger.png"));
        Assert.False(picture.Enabled);

        _game.Until(() => picture.Enabled);
        Assert.Equal((new Vector2(40, 20), Place, false), (picture.Sprite.FullSize, image.Node.Size, image.Enabled));
        Assert.Equal("/face_200x200.png", Assert.Single(_web.Asked));
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("a page")]
    [InlineData("half")]
    [InlineData("broken off")]
    [InlineData("too long")]
    [InlineData("too wide")]
    [InlineData("a file")]
    public void An_invalid_picture_is_replaced_by_a_default(string what)
    {
        var png = Png(40, 20);
        _web.Answer = context => what switch
        {
            "gone" => LocalWeb.Error(context, 404),
            "a page" => LocalWeb.Error(context, 200),
            "half" => Send(context, png[..(png.Length / 2)]),
            "broken off" => LocalWeb.Break(context, png),
            "too long" => Send(context, [.. png, .. new byte[5_000_000]]),
            _ => Send(context, Png(2000, 1)),
        };
        var (image, picture) = Make<Image_DownloderToMaterial>();
        image.SetErrorTexture(_other);
        image.SetErrorScale(0.5f, 0.5f, 1);
        image.Request(what == "a file" ? new Uri(Path.Combine(Folders.FindUp("docs"), "quillmoor.jpg")).AbsoluteUri : Address("face.png"));

        _game.Until(() => picture.Enabled);
        Assert.Equal((_other, Vector3.Zero, new Vector3(1, 1, 2)), (picture.Sprite, image.Node.LocalPosition, image.Node.LocalScale));
    }

    [Fact]
    public void A_late_picture_neither_replaces_a_newer_one_nor_needs_its_node()
    {
        var late = new TaskCompletionSource();
        _web.Answer = async context =>
        {
            if (context.Request.Path != "/second.png")
            {
                await late.Task;
            }

            await Send(context, Png(context.Request.Path == "/second.png" ? 2 : 1, 1));
        };
        var (image, picture) = Make<Image_DownloderToMaterial>();
        var (gone, _) = Make<Image_DownloderToMaterial>();
        gone.Request(Address("gone.png"));
        image.Request(Address("first.png"));
        _game.Until(() => _web.Asked.Count == 2);
        gone.Node.Destroy();
        image.Request(Address("second.png"));
        _game.Until(() => picture.Enabled);
        late.SetResult();

        _game.Run(0.5);
        Assert.Equal(2, picture.Sprite.FullSize.X);
    }

    [Fact]
    public void A_loading_mark_turns_until_it_is_loaded()
    {
        var asked = new TaskCompletionSource();
        _web.Answer = async context =>
        {
            await asked.Task;
            await Send(context, Png(40, 20));
        };
        var (image, picture) = Make<Image_Downloder>();
        image.Request(Address("face.png"));
        _game.Run(0.5);
        Assert.Equal((AppManager.GameData.GetLoadingSprite(), -180), (picture.Sprite, MathF.Round(image.Node.LocalAngle)));

        asked.SetResult();
        _game.Until(() => !image.Enabled);
        Assert.Equal((new Vector2(40, 20), 0), (image.Node.Size, image.Node.LocalAngle));
    }

    private static byte[] Png(int width, int height) => PictureFile.EncodePng(new Texture(width, height, new byte[width * height * 4]));

    private static Task Send(HttpContext context, byte[] bytes) => context.Response.Body.WriteAsync(bytes).AsTask();

    private static (T Image, Picture Picture) Make<T>()
        where T : WebImage, new()
    {
        var node = new Node("Face") { Size = Place };
        var picture = node.Add<Picture>();
        return (node.Add<T>(), picture);
    }

    private string Address(string file) => $"https://{_web.Host}/{file}";
}
