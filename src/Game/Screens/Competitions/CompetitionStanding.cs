namespace Quillmoor.Game;

/// <summary>Where the standing of a competition opens.</summary>
public static class CompetitionStanding
{
    private const float RowHeight = 120;
    private const float View = 384;
    private const float Ahead = 240;

    /// <summary>The list's vertical position, 1 being the top, for the player's own place, counted from 0.</summary>
    public static float Position(int participants, int own)
    {
        var hidden = (participants * RowHeight) - View;
        return hidden <= 0 ? 1 : 1 - Math.Clamp(((own * RowHeight) + Ahead) / hidden, 0, 1);
    }
}
