using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A place where an item can be got: a shop or an episode of the story.</summary>
/// <param name="Label">What its button says.</param>
/// <param name="Jump">The home's jump that leads there.</param>
/// <param name="IsOpen">The player has come far enough for it.</param>
public sealed record ItemSource(string Label, string Jump, bool IsOpen, bool IsBattle)
{
    private const string Story = "str";

    /// <summary>What a search key may say, with the button's text and the jump.</summary>
    private static readonly Dictionary<string, (string Label, string Jump)> Shops = new()
    {
        ["eng"] = ("mesMenu_01_Energy", "ShopEnergy"),
        ["cry"] = ("mesMenu_01_Coin", "ShopCoin"),
        ["spe"] = ("mesMenu_01_SP", "ShopSpecial"),
    };

    /// <summary>All places that the item's search key names, such as "spe,str1_4": shops first, then the story.</summary>
    /// <param name="openChapters">Later ones aren't out yet: nobody is told of them.</param>
    public static List<ItemSource> Find(string searchKey, int openChapters, T_STORY_BATTLE progress)
    {
        var keys = searchKey.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var shops =
            from key in keys.Reverse()
            where Shops.ContainsKey(key)
            let shop = Shops[key]
            select new ItemSource(M_MESSAGE_MULTI_DICT.GetText(shop.Label), shop.Jump, IsOpen: true, IsBattle: false);
        var episodes =
            from key in keys
            where key.StartsWith(Story, StringComparison.Ordinal)
            let numbers = key[Story.Length..].Split('_').Select(number => Util.IntTryParseDef(number, 0)).ToArray()
            where numbers.Length == 2 && numbers[0] >= 1 && numbers[0] <= openChapters
            select Episode(numbers[0], numbers[1], progress);
        return [.. shops, .. episodes];
    }

    private static ItemSource Episode(int chapter, int episode, T_STORY_BATTLE progress) => new(
        TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesEpsode_Id"), chapter, episode),
        $"EpisodeWindow_QM:{chapter}:{episode}",
        chapter < progress.m_Chapter || (chapter == progress.m_Chapter && episode <= progress.GetProgressEpisode()),
        IsBattle: true);
}
