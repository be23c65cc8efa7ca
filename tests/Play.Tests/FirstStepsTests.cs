namespace Quillmoor.Play.Tests;

/// <summary>From a machine where nothing was ever played to the start of the game.</summary>
public sealed class FirstStepsTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void APlayerSignsUpAndIsKnownFromThenOn()
    {
        _machine.Play(game =>
        {
            SignUp(game, "Rita");
            game.See("Tap");
        });

        _machine.Play(game =>
        {
            game.Tap("Entrance");
            game.See("Tap");
        });
    }

    [PlayFact]
    public void ARefusedNameCanBeChanged() => _machine.Play(game =>
    {
        GoToName(game);
        game.Write("Input_Name", "admin");
        game.Tap("Btn_Regist_OK");
        game.Tap("Menu_MessagePopup/Window/Frame/Body/OK_TAP/Btn_OK_Page");
        game.Write("Input_Name", "Rita");
        game.Tap("Btn_Regist_OK");
        game.See("Tap");
    });

    [PlayFact]
    public void AWrongTransferPasswordCanBeCorrected() => _machine.Play(game =>
    {
        game.Tap("Entrance");
        game.Tap("Btn_Transfer");
        game.Write("Input_ID", "12345678");
        game.Write("Input_Pass", "wrong");
        game.Tap("Btn_Transfer_OK");
        game.Tap("Btn_Result_OK");
        game.See("Btn_Transfer_OK");
        game.Read("12345678");
    });

    [PlayFact]
    public void WithoutServerThePlayerSeesWhyAndGoesOnWhenItIsBack()
    {
        _machine.StopServer();
        _machine.Play(game =>
        {
            game.Read("CODE [");
            _machine.StartServer();
            game.Tap("Btn_OK_Page");
            game.See("Btn_NewGame");
        });
    }

    private static void SignUp(RunningGame game, string name)
    {
        GoToName(game);
        game.Write("Input_Name", name);
        game.Tap("Btn_Regist_OK");
    }

    private static void GoToName(RunningGame game)
    {
        game.Tap("Entrance");
        game.Tap("Btn_NewGame");
        game.Tap("Btn_Terms_Yes");
        game.Tap("Btn_Privacy_Yes");
    }
}
