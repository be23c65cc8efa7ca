using Microsoft.AspNetCore.Http;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The real first scenes: whatever fails there, the player is told why and can try again.</summary>
public sealed class BootTests : IDisposable
{
    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();

    public BootTests()
    {
        _web.Deploy(_game.Home);
        foreach (var scene in new[] { "Boot", "LoginTitle" })
        {
            _game.With(scene, () => BuiltInAssets.Current.Templates.Create(scene));
        }
    }

    public void Dispose()
    {
        _game.Dispose();
        _web.Dispose();
    }

    [Theory]
    [InlineData("the game server", "CODE [R:-0001]")]
    [InlineData("the catalogue", "CODE [L:0001]")]
    public void The_title_tells_what_failed_and_begins_over(string what, string code)
    {
        _web.Answer = context => what == "the catalogue" && context.Request.Method == "POST"
            ? context.Response.WriteAsync(new ServerAnswer(new RESPONSE_STATUS(), "").Write())
            : LocalWeb.Error(context, 404);
        _game.World.LoadScene("Boot");
        _game.Until(() => AppManager.IsSetup && _game.Manager.IsPopupMessage());
        _game.Run(1);
        Assert.Equal("LoginTitle", _game.Manager.GetSceneName());
        Assert.Contains(code, _game.Manager.m_PopupNode.FindDeep("Text_Message").Get<Label>().Text);

        _game.Tap(_game.Manager.m_PopupNode.FindDeep("Btn_OK_Page"));
        _game.Until(() => _game.Manager.GetSceneName() == "Boot");
        _game.TakeErrors();
    }
}
