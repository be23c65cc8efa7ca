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

        Assert.Contains("The code asks for the sound SE_BT_dash: nobody makes it", faults);
        Assert.Contains("The code asks for the effect or sheet dead_aura02b: nobody makes it", faults);
        Assert.Contains("The code asks for the window Menu_MessagePopup: nobody makes it", faults);
        Assert.Contains("The code asks for the message mesRetry_ConnectionFailed: nobody makes it", faults);
        Assert.DoesNotContain(faults, f => f.Contains("dead_aura02a") || f.Contains("mesCom_PleaseWait"));
    }
}
