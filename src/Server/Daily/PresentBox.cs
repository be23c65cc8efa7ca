using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Stores presents until players take them.</summary>
public sealed class PresentBox(Database database, Rewards rewards)
{
    private const int PageLength = 10;

    private static readonly TimeSpan Life = TimeSpan.FromDays(30);

    /// <param name="reason">The prefix of the two texts that tell the player why; they end in _title and _comment.</param>
    public void Add(int playerID, string reason, ApplyListRow contents)
    {
        var now = RecordContext.Now();
        var present = new Present
        {
            Reason = reason,
            Data = new T_PRESENT
            {
                m_StartDatetime = DateText.Write(now),
                m_EndDatetime = DateText.Write(now + Life),
                m_ApplyTypeJson = contents.m_ApplyTypeJson,
                m_ApplyIDJson = contents.m_ApplyIDJson,
                m_ApplyNumJson = contents.m_ApplyNumJson
            }
        };
        database.Execute($"""
            INSERT INTO presents (player, received, ends, record)
            VALUES ({playerID}, 0, {present.Data.m_EndDatetime}, {JsonOverlay.Write(present)})
            """);
    }

    /// <summary>Time stands still for presents while their player is away. Some may have arrived meanwhile.</summary>
    public void Wait(int playerID, DateTime since)
    {
        foreach (var (id, present) in database.Query(
            $"SELECT id, record FROM presents WHERE player = {playerID} AND NOT received AND ends >= {DateText.Write(since)}",
            row => (row.GetInt32(0), JsonOverlay.Read<Present>(row.GetString(1)))))
        {
            var arrived = DateText.ParseOrDefault(present.Data.m_StartDatetime);
            var absence = RecordContext.Now() - (arrived > since ? arrived : since);
            present.Data.m_EndDatetime = DateText.Write(DateText.ParseOrDefault(present.Data.m_EndDatetime) + absence);
            database.Execute($"UPDATE presents SET ends = {present.Data.m_EndDatetime}, record = {JsonOverlay.Write(present)} WHERE id = {id}");
        }
    }

    public void ForgetEnded(int playerID) =>
        database.Execute($"DELETE FROM presents WHERE player = {playerID} AND NOT received AND ends < {AppDateTime.GetNowToString()}");

    /// <summary>Adds what the player has won but couldn't hold, and the uncollected rewards of ended missions.</summary>
    public void AddKept(Player player)
    {
        // Capsules from gifts used to be held like other items, and couldn't be opened. As presents they open when they are taken.
        foreach (var capsule in player.Data.m_T_ITEM.Where(
            item => item.m_Num > 0 && M_ITEM_DICT.Instance.Find(item.m_ItemID)?.GetItemType() == ITEM_TYPE.CAPSULE))
        {
            player.Surplus.Add(new T_ITEM { m_ItemID = capsule.m_ItemID, m_Num = capsule.m_Num });
            capsule.m_Num = 0;
        }

        foreach (var item in player.Surplus)
        {
            Add(player.ID, "mesPresent_Surplus", ListOf([(eApplyType.ITEM, item.m_ItemID, item.m_Num)]));
        }

        Add(player.ID, "mesPresent_Mission", player.Uncollected);
        player.Surplus.Clear();
        player.Uncollected.Clear();
    }

    /// <summary>
    /// Adds a present with the contents, and another one with the stars among them, so that whoever has no room for stars can take the rest.
    /// </summary>
    public void Add(int playerID, string reason, IReadOnlyCollection<M_GIFT_REWARD> contents)
    {
        foreach (var present in contents.GroupBy(reward => reward is { m_ApplyType: eApplyType.ITEM, m_ApplyID: ITEM_ID.STAR }))
        {
            Add(playerID, reason, ListOf(
                [.. present.GroupBy(reward => (reward.m_ApplyType, reward.m_ApplyID), reward => reward.m_ApplyNum)
                    .Select(same => (same.Key.m_ApplyType, same.Key.m_ApplyID, same.Sum()))]));
        }
    }

    /// <summary>Whether a present is waiting for the player.</summary>
    public bool HasAny(int playerID) => Count(playerID, isReceived: false) > 0;

    /// <summary>A page of waiting or of received presents; a page past the end becomes the last one.</summary>
    public (List<PRESENT_DATA> Presents, PAGE_DATA Page) Page(int playerID, bool isReceived, int page)
    {
        var count = Count(playerID, isReceived);
        var pages = (count + PageLength - 1) / PageLength;
        page = Math.Clamp(page, 0, Math.Max(pages - 1, 0));
        var presents = database.Query($"""
            SELECT id, record FROM presents
            WHERE player = {playerID} AND received = {isReceived} AND (received OR ends >= {AppDateTime.GetNowToString()})
            ORDER BY id DESC LIMIT {PageLength} OFFSET {page * PageLength}
            """, Read);
        return (presents, new PAGE_DATA { m_PageNow = page, m_PageMax = pages, m_DispNum = PageLength, m_Count = count });
    }

    public PRESENT_DATA? Find(int playerID, int presentID) => database.Query($"""
        SELECT id, record FROM presents
        WHERE id = {presentID} AND player = {playerID} AND NOT received AND ends >= {AppDateTime.GetNowToString()}
        """, Read).SingleOrDefault();

    /// <summary>Gives the present's contents. Returns null and keeps the present when the player can't hold them.</summary>
    public List<M_REWARD_APPLY>? Take(Player player, PRESENT_DATA present)
    {
        var data = present.m_T_PRESENT;
        data.JsonToArray();
        if (!player.Data.CheckPresent(data))
        {
            return null;
        }

        data.m_PresentStatus = 1;
        data.m_UpdateDatetime = AppDateTime.GetNowToString();
        var record = new Present { Reason = ReasonOf(data.m_PresentID), Data = data };
        database.Execute($"UPDATE presents SET received = 1, record = {JsonOverlay.Write(record)} WHERE id = {data.m_PresentID}");
        return rewards.GrantList(player, data.m_ApplyTypeArray, data.m_ApplyIDArray, data.m_ApplyNumArray);
    }

    private int Count(int playerID, bool isReceived) => database.Query($"""
        SELECT count(*) FROM presents
        WHERE player = {playerID} AND received = {isReceived} AND (received OR ends >= {AppDateTime.GetNowToString()})
        """, row => row.GetInt32(0)).Single();

    private static M_ITEM_REWARD ListOf((eApplyType Type, int ID, int Num)[] contents) => new()
    {
        m_ApplyTypeJson = JsonHelper.ArryToJson(contents.Select(content => (int)content.Type)),
        m_ApplyIDJson = JsonHelper.ArryToJson(contents.Select(content => content.ID)),
        m_ApplyNumJson = JsonHelper.ArryToJson(contents.Select(content => content.Num))
    };

    private string ReasonOf(int presentID) =>
        database.Query(
            $"SELECT record FROM presents WHERE id = {presentID}",
            row => JsonOverlay.Read<Present>(row.GetString(0)).Reason).Single();

    private static PRESENT_DATA Read(SqliteDataReader row)
    {
        var present = JsonOverlay.Read<Present>(row.GetString(1));
        present.Data.m_PresentID = row.GetInt32(0);
        return new PRESENT_DATA
        {
            m_T_PRESENT = present.Data,
            m_REASON_TITLE = M_MESSAGE_MULTI_DICT.UI.Find($"{present.Reason}_title"),
            m_REASON_COMMENT = M_MESSAGE_MULTI_DICT.UI.Find($"{present.Reason}_comment")
        };
    }

    /// <summary>A present as it is stored.</summary>
    private sealed class Present
    {
        public string Reason = "";
        public T_PRESENT Data = new();
    }
}
