using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class InvitationTests
{
    [Theory]
    [InlineData(null, "There is no file")]
    [InlineData("", "damaged")]
    [InlineData("{ \"ApiHost\": \"10.0.0.1:7443\", ", "damaged")]
    [InlineData("{}", "damaged")]
    [InlineData("{ \"ApiHost\": \"10.0.0.1:7443\" }", "certificate")]
    [InlineData("{ \"ApiHost\": \"10.0.0.1:7443\", \"Certificate\": \"AAAA\" }", "certificate")]
    [InlineData("{ \"ApiHost\": \"10.0.0.1:7443\", \"Certificate\": \"/home/rita/certificate.cer\" }", "certificate")]
    public void An_unusable_invitation_says_what_is_wrong(string text, string complaint)
    {
        RecordContext.Language = eLanguage.EN;
        var file = Path.GetTempFileName();
        if (text is null)
        {
            File.Delete(file);
        }
        else
        {
            File.WriteAllText(file, text);
        }

        var error = Assert.Throws<InvalidOperationException>(() => Deployment.ReadInvitation(file));
        File.Delete(file);
        Assert.Contains(complaint, error.Message);
    }
}
