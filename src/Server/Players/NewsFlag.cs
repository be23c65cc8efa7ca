namespace Quillmoor.Server;

/// <summary>The badges that the server lights, as bits of the player's news flags.</summary>
public static class NewsFlag
{
    public const int LoginBonus = 1;
    public const int Campaign = 2;
    public const int HighTouch = 7;
    public const int Mission = 8;
    public const int Present = 9;
    public const int Ranking = 10;
    public const int StartDash = 28;
}
