using Newtonsoft.Json;

namespace Quillmoor.Records.Tests;

public class JsonOverlayTests
{
    private sealed class Inner
    {
        public int m_Number = 1;
        public string m_Text = "old";
    }

    private sealed class Answer() : AppServerTask("Test")
    {
        public int m_state = -1;
        public Inner m_Inner = new();
        public Inner? m_Maybe = new();
        public Inner[] m_Array = [new(), new()];
        public List<int> m_List = [1, 2, 3];
        public string m_When = "";
    }

    [Fact]
    public void An_answer_replaces_only_what_it_names()
    {
        var answer = new Answer();
        var inner = answer.m_Inner;

        JsonOverlay.Apply("""{"m_Inner":{"m_Number":5},"m_List":[9],"m_Array":[{"m_Number":7}],"m_Unknown":{"a":[1]}}""", answer);

        Assert.Same(inner, answer.m_Inner);
        Assert.Equal((5, "old"), (inner.m_Number, inner.m_Text));
        Assert.Equal([9], answer.m_List);
        Assert.Equal(7, Assert.Single(answer.m_Array).m_Number);
        Assert.NotNull(answer.m_Maybe);
    }

    [Fact]
    public void An_answer_cannot_change_the_state_of_its_call()
    {
        var answer = new Answer { State = AppServerTask.eState.REQ };

        JsonOverlay.Apply("""{"m_state":3,"State":4,"m_api":"Other","m_RetryCount":0,"m_MaskOn":false}""", answer);

        Assert.Equal(3, answer.m_state);
        Assert.Equal((AppServerTask.eState.REQ, "Test", 3, true), (answer.State, answer.m_api, answer.m_RetryCount, answer.m_MaskOn));
    }

    [Fact]
    public void A_null_clears_only_nullable_members()
    {
        var answer = new Answer();

        JsonOverlay.Apply("""{"m_Inner":null,"m_Maybe":null,"m_Array":null,"m_When":null,"m_state":null}""", answer);

        Assert.Null(answer.m_Maybe);
        Assert.Equal("old", answer.m_Inner.m_Text);
        Assert.Equal(2, answer.m_Array.Length);
        Assert.Equal(("", -1), (answer.m_When, answer.m_state));
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("""{"m_Inner":[],"m_Maybe":[]}""")]
    [InlineData("""{"m_Inner":"","m_Maybe":""}""")]
    public void An_empty_answer_changes_nothing(string json)
    {
        var answer = new Answer();
        JsonOverlay.Apply(json, answer);
        Assert.Equal(3, answer.m_List.Count);
        Assert.Equal((1, 1), (answer.m_Inner.m_Number, answer.m_Maybe?.m_Number));

        answer.m_Maybe = null;
        JsonOverlay.Apply(json, answer);
        Assert.Null(answer.m_Maybe);
    }

    [Fact]
    public void A_list_in_place_of_a_record_is_refused_and_overwrites_nothing()
    {
        var answer = new Answer();
        Assert.ThrowsAny<JsonException>(() => JsonOverlay.Apply("""{"m_Inner":[{"m_Number":5}]}""", answer));
        Assert.Equal(1, answer.m_Inner.m_Number);
    }

    [Fact]
    public void Date_texts_are_kept_unchanged()
    {
        var answer = JsonOverlay.Read<Inner>("""{"m_Text":"2020-01-02T03:04:05Z"}""");
        Assert.Equal("2020-01-02T03:04:05Z", answer.m_Text);
        Assert.Equal("""{"m_Number":1,"m_Text":"2020-01-02T03:04:05Z"}""", JsonOverlay.Write(answer));
    }
}
