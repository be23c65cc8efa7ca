using Microsoft.AspNetCore.Http;

namespace Quillmoor.Game.Tests;

/// <summary>The way from the start into the game on a server that sends no more than it has to.</summary>
public sealed class BriefServerTests : IDisposable
{
    private const string KnownPlayer = """{"m_UserID":7,"m_T_DECK":[{"m_UnitIDJson":"[]"}]}""";

    private readonly LocalWeb _web = new();
    private readonly GameWorld _game = new();

    public BriefServerTests()
    {
        _web.Deploy(_game.Home);
        _game.WithTitle();
    }

    public void Dispose()
    {
        _game.TakeErrors();
        _game.Dispose();
        _web.Dispose();
    }

    [Fact]
    public void A_new_player_is_asked_for_a_name()
    {
        Start("[]");
        _game.Until(() => _game.World.FindFirst<Login_RegistPopup>() is not null);
    }

    [Fact]
    public void The_key_to_the_account_stays()
    {
        const string key = "the key to the account";
        Start(KnownPlayer);
        (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID) = (7, key);
        AppPlayerPrefs.SaveData();
        UntilTitle();
        Assert.Equal(key, AppPlayerPrefs.ConnectionID);
    }

    [Fact]
    public void Bundles_without_a_size_are_downloaded()
    {
        Start(KnownPlayer);
        UntilTitle();
        _game.Until(() =>
        {
            Scene_LoginTitle.Instance.TapStart();
            return _web.Asked.Any(address => address.Contains("unit.v00001.bin"));
        });
    }

    private void Start(string data)
    {
        _web.Answer = context => context.Response.WriteAsync(
            context.Request.Method == "POST"
                ? $$"""{"assignStatus":{"statusCode":0,"DateTime":"2026-05-01 12:00:00"},"assignData":{{data}}}"""
                : "revision,1\nunit,1,5,\n");
        _game.Start();
    }

    private void UntilTitle() => _game.Until(() => Scene_LoginTitle.IsInstance && Scene_LoginTitle.Instance.m_Btn_Nodes[0].ActiveInTree);
}
