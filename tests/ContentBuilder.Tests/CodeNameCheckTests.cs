namespace Quillmoor.ContentBuilder.Tests;

public sealed class CodeNameCheckTests : IDisposable
{
    private readonly DirectoryInfo _build = Directory.CreateTempSubdirectory();

    public void Dispose() => _build.Delete(recursive: true);

    [Fact]
    public void Missing_content_for_code_is_reported()
    {
        var build = new BuildFolder(_build.FullName);
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(build.Made, "effect")).FullName, "dead_aura02a.template"),
            "");

        var faults = new CodeNameCheck(build, ["mesCom_PleaseWait"]).Run().ToArray();

        Assert.Contains("The code uses the sound SE_BT_dash, which doesn't exist", faults);
        Assert.Contains("The code uses the effect or sheet dead_aura02b, which doesn't exist", faults);
        Assert.Contains("The code uses the window Menu_MessagePopup, which doesn't exist", faults);
        Assert.Contains("The code uses the message mesRetry_ConnectionFailed, which doesn't exist", faults);
        Assert.DoesNotContain(faults, f => f.Contains("dead_aura02a") || f.Contains("mesCom_PleaseWait"));
    }
}
