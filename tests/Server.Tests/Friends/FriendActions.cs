using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Friends' actions, as clients request them.</summary>
public static class FriendActions
{
    public static async Task Befriend(this ApiClient client, ApiClient other)
    {
        await client.Call("Friend", ("mod", "Push"), ("id", other.UserID));
        await other.Call("Friend", ("mod", "Push"), ("id", client.UserID));
    }

    public static async Task<List<JToken>> TimeLine(this ApiClient client, int newerThan = 0) =>
        [.. (await client.Call("Friend", ("mod", "TimeLine"), ("id", newerThan), ("tp", 0)))["m_TimeLineList"]!];

    /// <summary>The newest entry with an action in the client's timeline; 0 for none.</summary>
    public static async Task<int> Entry(this ApiClient client, T_TIME_LINE.eAction action) =>
        (await client.TimeLine())
            .Where(entry => (int)entry["m_Action"]! == (int)action)
            .Select(entry => (int)entry["m_AutoID"]!)
            .FirstOrDefault();

    /// <summary>What the client sees of another player, found by code.</summary>
    public static async Task<JToken> Look(this ApiClient client, ApiClient other)
    {
        var code = (string)(await other.Call("LoadUser"))["m_UserCode"]!;
        return (await client.Call("Friend", ("mod", "Find"), ("id", Base64Url.StrEncode(code))))["m_FindList"]!.Single();
    }
}
