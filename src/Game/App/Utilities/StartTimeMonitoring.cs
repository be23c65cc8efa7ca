using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Reports when the earliest start time in a list has been reached, so that the list can be rebuilt.</summary>
public sealed class StartTimeMonitoring
{
    private string _datetime = "";

    public void Reset() => _datetime = "";

    /// <summary>Adds a start time; an empty or past one is ignored.</summary>
    public void Collection(string? start)
    {
        if (string.IsNullOrEmpty(start) || AppDateTime.CheckInTime_FromString(start, ""))
        {
            return;
        }

        if (_datetime.Length == 0 || DateText.ParseOrDefault(start) < DateText.ParseOrDefault(_datetime))
        {
            _datetime = start;
        }
    }

    /// <summary>Limits reset at four in the morning, and offers that exist only on some days change at midnight.</summary>
    public void AddDayReset()
    {
        Collection(AppDateTime.GetResetDaily());
        Collection(DateText.Write(AppDateTime.GetNow().Date.AddDays(1)));
    }

    public bool Check() => _datetime.Length > 0 && AppDateTime.CheckInTime_FromString(_datetime, "");
}
