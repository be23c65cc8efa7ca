namespace Quillmoor.Records;

/// <summary>Where an event's banner is shown.</summary>
[Flags]
public enum BannerPlaces
{
    SPECIAL_OFFERS = 1,
    BATTLE_FACE = 2,
    TEAM_FACE = 4
}
