using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StarRecoveryTests
{
    private static readonly DateTime Now = new(2026, 5, 1, 12, 0, 0);

    public StarRecoveryTests() => RecordContext.Now = () => Now;

    [Theory]
    [InlineData(2, 160, 4, 40)]
    [InlineData(2, 59, 2, 59)]
    [InlineData(4, 180, 5, 0)]
    [InlineData(7, 600, 7, 600)]
    public void A_star_is_restored_every_hour(int held, int minutesAgo, int expected, int minutesLeftOver)
    {
        var stars = new T_ITEM { m_Num = held, m_ExpireDatetime = DateText.Write(Now.AddMinutes(-minutesAgo)) };
        Menu_StarRecovery.RecoveryItem(stars, new M_ITEM { m_TypeValue = 5, m_Max = 99 });
        Assert.Equal(expected, stars.m_Num);
        Assert.Equal(minutesLeftOver, (Now - DateText.ParseOrDefault(stars.m_ExpireDatetime)).TotalMinutes, 0.1);
    }

    [Fact]
    public void Without_a_time_no_star_is_restored() =>
        Assert.False(Menu_StarRecovery.RecoveryItem(new T_ITEM(), new M_ITEM { m_TypeValue = 5, m_Max = 99 }));
}
