using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>
/// Calls that an honest client may still make after something has changed: nothing happens, and it receives the current state.
/// </summary>
public class LateCallsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Theory]
    [InlineData("Shop", "mod=Buy id=5 num=1")]
    [InlineData("Shop", "mod=Buy id=99 num=1")]
    [InlineData("Shop", "mod=Reset id=1")]
    [InlineData("Gacha", "mod=Buy id=99 tp=0")]
    [InlineData("LoginBonus", "mod=TimeBonus")]
    [InlineData("UserItem", "mod=Capsule id=0 tp=0")]
    [InlineData("UserUnit", "mod=LevelUp id=999 num=1")]
    [InlineData("UserDeck", "mod=Change bdeck=9 id=[]")]
    [InlineData("UserProfile", "mod=Profile id=999999")]
    [InlineData("EventBattle", "mod=GetReward id=0 tp=1")]
    [InlineData("Battle", "mod=Quick bchap=1 bepis=1 tp=0")]
    public async Task A_late_call_returns_the_current_state(string api, string parameters)
    {
        fixture.Clock.Reset();
        using var client = await fixture.NewPlayer();
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        var before = await client.Call("LoadUser");
        var late = client.Body(api, [.. parameters.Split(' ').Select(one => one.Split('=')).Select(pair => (pair[0], (object)pair[1]))]);
        for (var attempt = 0; attempt < 2; attempt++)
        {
            var answer = await client.Send(late);
            Assert.Equal((int)eRefusal.NOT_NOW, answer.Status.statusCode);
            Assert.Equal(before.ToString(), JObject.Parse(answer.Data).ToString());
        }
    }
}
