using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public sealed class DeckNameTests : OfflineGameTests
{
    /// <param name="isTold">Whether the answer repeats the deck's name.</param>
    [Theory]
    [InlineData("Meadow", "Meadow", false)]
    [InlineData("Sysadmin", "Deck A", true)]
    [InlineData("Sysadmin", "Deck A", true, false)]
    public void A_deck_takes_a_new_name_unless_the_server_refuses_it(string typed, string shown, bool isOpen, bool isTold = true)
    {
        OpenHome();
        ChangeAnswers("UserDeck", answer => isTold ? answer : """{"m_NGWordCode":1}""");
        AppManager.UserData.m_T_DECK[0].m_Name = "";
        AppManager.UserData.m_T_USER_PROFILE.m_DeckSelected = 0;
        Home.GetMenuTeam().ClickNameChange();
        Run(1);
        var popup = Home.GetPopupNode().FindBelow<Menu_DeckNameChangePopup>();
        Assert.Equal("Deck A", popup.m_Input_DeckName.SelectedText);

        popup.m_Input_DeckName.Text = typed;
        popup.ClickOk();
        Run(1);
        Assert.Equal(shown, AppManager.UserData.m_T_DECK[0].GetName());
        Assert.Equal(isOpen, popup.IsAlive());
    }
}
