namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class AppDateTimeTests : IDisposable
{
    private readonly Func<DateTime> _clock = RecordContext.Now;

    public void Dispose()
    {
        RecordContext.Now = _clock;
        M_MESSAGE_MULTI_DICT.UI.InitList([]);
    }

    private static void SetNow(string text) => RecordContext.Now = () => DateText.ParseOrDefault(text);

    [Theory]
    [InlineData("2019-07-22 03:59:59", "2019-07-22 04:00:00")]
    [InlineData("2019-07-22 04:00:00", "2019-07-23 04:00:00")]
    public void A_game_day_begins_at_four(string moment, string reset) =>
        Assert.Equal(reset, AppDateTime.CalcDateTime_ResetDay(moment, 4));

    [Theory]
    [InlineData("2020-01-27 03:59:59", 10012)] // still Sunday, as days begin at 4 a.m.
    [InlineData("2020-01-27 04:00:00", 0)]
    [InlineData("2020-01-29 12:00:00", 10011)]
    [InlineData("2020-02-01 12:00:00", 10012)]
    public void Friends_can_be_asked_for_some_items_on_some_days_only(string now, int special)
    {
        SetNow(now);
        var items = new[] { 10010, 10011, 10012 }.Where(ItemRequestWeek.CheckWeekItemRequest);
        Assert.Equal(special == 0 ? [10010] : [10010, special], items);
    }

    [Theory]
    [InlineData(eBlockType.PERIOD_WEEK, "2019-07-21 12:00:00", "2019-07-22 03:59:59", false)]
    [InlineData(eBlockType.PERIOD_WEEK, "2019-07-21 12:00:00", "2019-07-22 04:00:00", true)]
    [InlineData(eBlockType.PERIOD_WEEK, "2019-07-22 04:00:00", "2019-07-29 03:59:59", false)]
    [InlineData(eBlockType.PERIOD_DAY, "2019-07-22 03:00:00", "2019-07-22 04:00:00", true)]
    [InlineData(eBlockType.PERIOD_MONTH, "2019-07-31 12:00:00", "2019-08-01 03:59:59", false)]
    [InlineData(eBlockType.PERIOD_MONTH, "2019-07-31 12:00:00", "2019-08-01 04:00:00", true)]
    [InlineData(eBlockType.PERIOD_DAY, "", "2019-07-22 04:00:00", true)]
    [InlineData(eBlockType.INDEFINITE, "no date", "2019-07-22 04:00:00", false)]
    public void Limits_are_reset_with_each_period(eBlockType period, string stored, string now, bool reset)
    {
        SetNow(now);
        Assert.Equal(reset, AppDateTime.IsBlockTypeReset(period, stored));
    }

    [Fact]
    public void Moments_and_periods_have_texts_of_their_own()
    {
        SetNow("2027-01-04 04:05:06");
        M_MESSAGE_MULTI_DICT.UI.InitList([.. new[] { "Remain_Minutes", "Remain_Seconds", "Before_Hours", "soon", "since" }.Select(label =>
            new M_MESSAGE_MULTI { m_Label = label.Contains('_') ? "timeCom_" + label : label, m_Text_JP = label + " {0}" })]);
        var (start, end) = (AppDateTime.GetNow(), AppDateTime.GetNow().AddDays(7));
        Assert.Equal(
            [
                "2027-01-04(Mon) 04:05:06", "2027/01/04 04:05:06",
                "01/04 04:05 ～ 01/11 04:05", "01/04 04:05 ～", "～ 01/11 04:05", "",
                "Remain_Minutes 2880", "Remain_Seconds 0",
                "since {0}Before_Hours 2", "soon {0}",
            ],
            [
                AppDateTime.GetNowToStringWeek(), AppDateTime.DateTimeToString(start),
                AppDateTime.GetTimeRangeString(start, end), AppDateTime.GetTimeRangeString(start, null),
                AppDateTime.GetTimeRangeString(null, end), AppDateTime.GetTimeRangeString(null, null),
                AppDateTime.GetRemainStringS(-TimeSpan.FromDays(2)), AppDateTime.GetRemainStringS(TimeSpan.FromDays(2)),
                AppDateTime.GetBeforeStringPack_FromString("since", "2027-01-04 02:05:06", "soon"),
                AppDateTime.GetBeforeStringPack_FromString("since", "2027-01-05 04:05:06", "soon"),
            ]);
    }

    [Theory]
    [InlineData("2020-01-01 12:00:30", "Seconds 30")]
    [InlineData("2020-01-01 12:01:30", "Minutes 1")]
    [InlineData("2020-01-01 15:05:00", "Hours 3 5")]
    [InlineData("2020-01-02 12:00:00", "Days 1")]
    [InlineData("2020-01-01 11:00:00", "Seconds 0")]
    public void Remaining_times_use_the_largest_unit(string end, string expected)
    {
        SetNow("2020-01-01 12:00:00");
        M_MESSAGE_MULTI_DICT.UI.InitList(new[] { "Seconds {0}", "Minutes {0}", "Hours {0} {1}", "Days {0}" }.Select(text =>
            new M_MESSAGE_MULTI { m_Label = "timeCom_Remain_" + text.Split(' ')[0], m_Text_JP = text }));

        Assert.Equal(expected, AppDateTime.GetRemainStringL_FromString(end));
    }

    [Theory]
    [InlineData("2020-01-01 13:05:03", "01:05:03")]
    [InlineData("2020-01-06 22:00:00", "130:00:00")]
    [InlineData("2020-01-01 12:00:00", "00:00:00")]
    [InlineData("2020-01-01 11:59:30", "00:00:30")]
    public void Countdowns_show_the_remaining_time(string moment, string expected)
    {
        SetNow("2020-01-01 12:00:00");
        Assert.Equal(expected, AppDateTime.GetRemainTime(moment));
    }

    [Theory]
    [InlineData("2020-01-01 12:00:00", "", true)]
    [InlineData("2020-01-02", "", false)]
    [InlineData("2019-12-31", "2020-01-02", true)]
    [InlineData("", "2020-01-01", false)]
    [InlineData("0000-00-00 00:00:00", "always", true)]
    public void A_period_may_name_days_or_moments(string start, string end, bool isOpen)
    {
        SetNow("2020-01-01 12:00:00");
        Assert.Equal(isOpen, AppDateTime.CheckInTime_FromString(start, end));
    }

    [Fact]
    public void The_server_sets_the_clock()
    {
        AppDateTime.SetDateTime("2031-05-06 07:08:09");
        AppDateTime.SetDateTime("");
        Assert.InRange(AppDateTime.GetNow(), new DateTime(2031, 5, 6, 7, 8, 9), new DateTime(2031, 5, 6, 8, 0, 0));
    }

    [Fact]
    public void A_stray_brace_in_a_text_is_shown()
    {
        Assert.Equal("{0 coins", TextFormat.Fill("{0 coins", 3));
        Assert.Equal("3 coins", TextFormat.Fill("{0} coins", 3));
    }

    [Fact]
    public void Dates_convert_to_numbers_and_back()
    {
        var moment = new DateTime(2019, 7, 22, 3, 59, 59);
        Assert.Equal(20190722035959, AppDateTime.DateTimeToLongTime(moment));
        Assert.Equal(moment, AppDateTime.LongTimeToDateTime(20190722035959));
        Assert.Equal(86400u, AppDateTime.GetUnixTime(new DateTime(1970, 1, 2)));
        Assert.Equal(DayOfWeek.Friday, AppDateTime.GetDayOfWeek(""));
    }
}
