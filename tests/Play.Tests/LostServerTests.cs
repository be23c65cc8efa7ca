namespace Quillmoor.Play.Tests;

/// <summary>Whenever the server is unreachable the player is told, and can continue when it is back.</summary>
public sealed class LostServerTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void Before_the_start()
    {
        _machine.StopServer();
        _machine.Play(game =>
        {
            game.Read("サーバーから返事がありません");
            GoOnWithServer(game);
            game.See("Btn_NewGame");
        });
    }

    [PlayFact]
    public void While_signing_up() => _machine.Play(game =>
    {
        game.GoToName();
        game.Write("Input_Name", "Rita");
        _machine.StopServer();
        game.Tap("Btn_Regist_OK");
        GoOnWithServer(game);
        game.SignUp("Rita");
    });

    [PlayFact]
    public void During_the_download() => _machine.Play(game =>
    {
        game.SignUp("Rita");
        _machine.StopServer();
        game.Tap("Tap");
        GoOnWithServer(game);
        game.See("Tap");
    });

    [PlayFact]
    public void In_the_home() => _machine.Play(game =>
    {
        game.GoHome("Rita");
        game.Tap("Tab_0");
        game.See("Deck_Dropdown");
        _machine.StopServer();
        game.Drag("DeckCards/野うさぎの従者", "DeckCards/どんぐり隊");
        GoOnWithServer(game);
        game.ComeHome();
        game.Tap("Tab_0");
        game.See("Deck_Dropdown");
    });

    [PlayFact]
    public void The_games_own_server_restarts_by_itself()
    {
        using var machine = new Machine([]);
        machine.Play(game =>
        {
            game.GoToName();
            game.Write("Input_Name", "Rita");
            game.CrashServer();
            game.Tap("Btn_Regist_OK");
            game.See("Tap");
        });
    }

    private void GoOnWithServer(RunningGame game)
    {
        game.Read("CODE [");
        _machine.StartServer();
        game.Tap("Btn_OK_Page");
    }
}
