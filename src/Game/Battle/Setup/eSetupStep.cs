namespace Quillmoor.Game;

/// <summary>Where the clients of a battle wait for each other. The numbers are those of the messages.</summary>
public enum eSetupStep : byte
{
    ENTERED_SCENE = 15,
    SETUP_FINISHED = 16,
}
