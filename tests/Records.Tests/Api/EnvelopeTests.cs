namespace Quillmoor.Records.Tests;

public class EnvelopeTests
{
    [Fact]
    public void Special_characters_dont_break_requests()
    {
        var task = new AppServerTask("Signup");
        task.SetParam("mod", "Regist");
        task.SetParam("id", "A&uid=1%26=%");
        task.SetParam("name", "");
        task.SetParam("mod", "Check");

        var body = RequestBody.Write(task.GetParam());

        Assert.Equal("mod=Check&id=A%26uid=1%2526=%25&name=", body);
        Assert.Equal(task.GetParam(), RequestBody.Read(body));
        Assert.Equal("CheckA&uid=1%26=%", RequestBody.DigestText(task.GetParam()));
    }

    [Theory]
    [InlineData("""{"m_Text":"}]","m_List":[{"a":1}]}""")]
    [InlineData("")]
    public void An_answer_splits_into_status_and_data(string data)
    {
        var sent = new ServerAnswer(new RESPONSE_STATUS { statusCode = 2000001, dispMessage = "} \"終了\"" }, data);

        var read = ServerAnswer.Read(sent.Write())!;

        Assert.Equal(data, read.Data);
        Assert.Equal((2000001, "} \"終了\""), (read.Status.statusCode, read.Status.dispMessage));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("[]")]
    [InlineData("""{"assignData":{}}""")]
    [InlineData("""{"assignStatus":{"statusCode":0}}""")]
    [InlineData("""{"assignStatus":{"statusCode":"many"},"assignData":[]}""")]
    [InlineData("""{"assignStatus":{},"assignData":[}""")]
    public void Malformed_answers_are_rejected(string text) => Assert.Null(ServerAnswer.Read(text));
}
