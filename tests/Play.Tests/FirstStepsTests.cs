/*
 * Covers the ways into the game: signing up, returning, being invited, and moving an account to
 * another computer, along with refused names and passwords. Most tests play a machine more than
 * once, since what the first run stores decides what the next one shows. Where two players or
 * computers are involved, the second machine is built from the first so that they share a server.
 */
namespace Quillmoor.Play.Tests;

/// <summary>From a machine without any data to the start of the game.</summary>
public sealed class FirstStepsTests : IDisposable
{
    private readonly Machine _machine = new();

    public void Dispose() => _machine.Dispose();

    [PlayFact]
    public void A_player_signs_up_on_the_games_own_server_and_is_remembered()
    {
        using var machine = new Machine([]);
        machine.Play(game => game.SignUp("Rita"));
        machine.Play(game =>
        {
            // The title appears without a sign-up, so the player was remembered. Escape then asks
            // whether to quit.
            game.See("Tap");
            game.Press(Key.Escape);
            game.Read("ゲームを終了しますか");
        });
    }

    [PlayFact]
    public void The_title_uses_the_players_language_once_known()
    {
        _machine.Locale = "en_GB.UTF-8";
        _machine.Play(game => game.SignUp("Rita"));
        // The machine now asks for Japanese, so the English text below shows that the player's own
        // language takes precedence.
        _machine.Locale = "ja_JP.UTF-8";
        _machine.Play(game =>
        {
            game.See("Tap");
            game.Read("Tap to start");
        });
    }

    [PlayFact]
    public void Two_players_on_one_server_each_return_to_their_own_home()
    {
        using var other = new Machine(_machine);
        _machine.Play(game => game.GoHome("Rita"));
        other.Play(game => game.GoHome("Mika"));
        // Both players exist before either returns, so a mix-up on the server would show the wrong
        // name.
        foreach (var (machine, name) in new[] { (_machine, "Rita"), (other, "Mika") })
        {
            machine.Play(game =>
            {
                game.ComeHome();
                Assert.Equal(name, game.TextOf("Player/Name"));
            });
        }
    }

    [PlayFact]
    public void An_invitation_is_opened_in_the_running_game_and_counts()
    {
        using var other = new Machine(_machine);
        var code = "";
        _machine.Play(game =>
        {
            game.SignUp("Rita");
            // Drops the three characters of the prefix: "ID:123" becomes "123".
            code = game.TextOf("userCode")["ID:".Length..];
        });
        other.Play(game =>
        {
            game.GoToName();
            // The link arrives while the name page is open, and its code has to fill the
            // introducer's field before the sign-up is sent.
            other.OpenLink("quillmoor://app/?invite=" + code);
            game.WaitUntil(() => game.TextOf("Input_Introducer") == code, "the inviter's code");
            game.Write("Input_Name", "Mika");
            game.Tap("Btn_Regist_OK");
            // Names the inviter together with the code, which shows that the server matched it to
            // Rita.
            game.Read($"Ritaさん（{code}）");
        });
    }

    [PlayFact]
    public void An_account_can_be_moved_to_another_computer()
    {
        // Declared outside the lambdas to carry the credentials from one machine's run to the
        // other's.
        var (id, password) = ("", "");
        _machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Options");
            game.Tap("option_btn_04");
            game.Tap("Btn_TransferChange");
            game.Tap("Btn_Issue");
            // The ID and password are read only once the button that ends the issue is there.
            game.See("Btn_End");
            (id, password) = (game.TextOf("Field_ID"), game.TextOf("Field_Pass"));
        });

        using var other = new Machine(_machine);
        other.Play(game =>
        {
            game.Tap("Btn_Transfer");
            game.Write("Input_ID", id);
            game.Write("Input_Pass", password);
            game.Tap("Btn_Transfer_OK");
            game.Tap("Btn_Result_OK");
            game.EnterHome();
            Assert.Equal("Rita", game.TextOf("Player/Name"));
        });

        _machine.Play(game =>
        {
            // The account has moved rather than been copied: the old computer gets a notice and
            // then offers a new game.
            game.Tap("Btn_OK_Page");
            game.See("Btn_NewGame");
        });
    }

    [PlayFact]
    public void A_refused_name_can_be_changed() => _machine.Play(game =>
    {
        game.GoToName();
        // This name is refused. Closing the message must lead back to a field that still accepts
        // another.
        game.Write("Input_Name", "admin");
        game.Tap("Btn_Regist_OK");
        game.Tap("Btn_OK_Page");
        game.Write("Input_Name", "Rita");
        game.Tap("Btn_Regist_OK");
        game.See("Tap");
    });

    [PlayFact]
    public void A_wrong_transfer_password_can_be_corrected() => _machine.Play(game =>
    {
        game.Tap("Btn_Transfer");
        game.Write("Input_ID", "12345678");
        game.Write("Input_Pass", "wrong");
        game.Tap("Btn_Transfer_OK");
        game.Tap("Btn_Result_OK");
        game.See("Btn_Transfer_OK");
        // The typed ID is still there after the refusal, so only the password has to be entered
        // again.
        game.Read("12345678");
    });
}
