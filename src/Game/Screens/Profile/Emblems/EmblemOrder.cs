using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Groups a player's emblems by rarity, rarest first. Rarities without emblems are left out.</summary>
public static class EmblemOrder
{
    private static readonly EMBLEM_TYPE[] Types =
        [EMBLEM_TYPE.EXTRA, EMBLEM_TYPE.RARE_4, EMBLEM_TYPE.RARE_3, EMBLEM_TYPE.RARE_2, EMBLEM_TYPE.RARE_1];

    public static IEnumerable<(EMBLEM_TYPE Type, List<M_EMBLEM> Emblems)> GroupsOf(T_USER_DATA player) =>
        Types.Select(type => (type, M_EMBLEM_LIST.Instance.FindUserList(type, player))).Where(group => group.Item2.Count > 0);
}
