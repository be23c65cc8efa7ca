using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Tells a list when the earliest start time among its items has been reached, so that it can be built anew.</summary>
public sealed class StartTimeMonitoring
{
    private string _datetime = "";

    public void Reset() => _datetime = "";

    /// <summary>Offers a start time; one that is empty or has passed is ignored.</summary>
    public void Collection(string start)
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

    /// <summary>At four in the morning limits begin anew, and at midnight comes what is there every few days only.</summary>
    public void AddDayReset()
    {
        Collection(AppDateTime.GetResetDaily());
        Collection(DateText.Write(AppDateTime.GetNow().Date.AddDays(1)));
    }

    public bool Check() => _datetime.Length > 0 && AppDateTime.CheckInTime_FromString(_datetime, "");
}
