namespace Quillmoor.Records.Tests;

public class SystemTableTests
{
    [Fact]
    public void Omitted_settings_keep_their_values()
    {
        var system = new M_SYSTEM();
        system.InitJson("""{"SAME_USER_COUNT":5,"LIMIT_TABLE":[{"RetryCount":0},{"RetryCount":5},{"RetryCount":2}]}""");
        system.InitJson("""{"MATCHING_FREE":true}""");

        var setting = system.m_Setting;
        Assert.Equal((true, 5, 60), (setting.MATCHING_FREE, setting.SAME_USER_COUNT, setting.MATCH_TIMEOUT_MAX_COUNT));
        Assert.Equal([5, 2, 0], setting.LIMIT_TABLE.Select(limit => limit.RetryCount));
    }

    [Theory]
    [InlineData(10000, 9, 0, 1, "developer")]
    [InlineData(20000, 9, 0, 5, "developer")]
    [InlineData(20000, 9, 1, 5, "own")]
    [InlineData(10000, 0, 0, 1, "computer")]
    [InlineData(10001, 0, 0, 1, "own")]
    [InlineData(10000, 0, 0, 2, "own")]
    public void A_title_depends_on_its_owner(int userID, int developerID, uint status, int rank, string title)
    {
        var titles = new M_TAC_NAME_LIST();
        titles.InitList(
        [
            new() { m_TacNameID = 1, m_Name_JP = "developer" },
            new() { m_TacNameID = 2, m_Name_JP = "computer" },
            new() { m_TacNameID = 3, m_Name_JP = "own" }
        ]);

        Assert.Equal(title, titles.FindName(userID, 3, developerID, status, 0, rank));
        Assert.Equal("---", titles.FindName(20000, 4, 0, 0, 0, 0));
    }
}
