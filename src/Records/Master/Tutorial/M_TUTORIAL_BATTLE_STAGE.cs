namespace Quillmoor.Records;

/// <summary>The decks and the script of a tutorial battle.</summary>
public sealed class M_TUTORIAL_BATTLE_STAGE
{
    /// <summary>Number of the tutorial battle, such as "001".</summary>
    public string StageName = "";

    public int StageID;
    public UnitInfo KING = new();

    /// <summary>Not in the battle when its level is 0, like <see cref="GUARD"/>.</summary>
    public UnitInfo HEALER = new();

    public UnitInfo GUARD = new();
    public UnitInfo[] MY_DECK = [];
    public UnitInfo[] OPP_DECK = [];
    public TutorialScript[] Script = [];

    public void Setup()
    {
        foreach (var command in Script)
        {
            command.m_eCommand = MemberName<eTutorialCommand>.Find(command.Command, eTutorialCommand.NONE);
        }
    }
}
