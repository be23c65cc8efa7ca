using System.Text;

namespace Quillmoor.Records;

public static class logUtils
{
    /// <summary>Adds the compressed battle log to a call; an empty log adds nothing.</summary>
    public static void SetBattleLog(AppServerTask task, string? log)
    {
        if (string.IsNullOrEmpty(log))
        {
            return;
        }

        var watch = new TimeWatch();
        watch.Start();
        var packed = Base64Url.Encode(Packing.Gzip(Encoding.UTF8.GetBytes(log)));
        RecordContext.Log($"json_log:{log.Length}");
        RecordContext.Log($"json_zip:{packed.Length}");
        watch.Stop("json_time");
        task.SetParam(AppConfigParam.BTL_LOG_ZIP, packed);
    }
}
