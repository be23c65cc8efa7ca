using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Two players who search at the same time meet, however slow the connection of one of them is.</summary>
public sealed class SlowLineTests : OfflineGameTests
{
    private SlowLine _line;

    /// <summary>The relay's answer takes longer than a search waits for other players.</summary>
    [Fact]
    public void A_player_on_a_slow_line_is_found()
    {
        Search(secondsToRelay: 5);
        _game.BringOpponent("Hugo", 1);
        AssertMeeting();
    }

    [Fact]
    public void Players_meet_even_as_one_gives_up_waiting()
    {
        Search(secondsToRelay: 0.2);
        Until(() => AppManager.GetConnectManager.IsJoinedRoom && _line.IsSpeaking);
        _game.BringOpponent("Hugo", 1);
        AssertMeeting();
    }

    /// <param name="heard">1: the relay greets the player. 2: it also gives them a room, which they then want to close.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Without_answers_the_search_ends(int heard)
    {
        Search(secondsToRelay: 0.2, heard);
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.GetPopupNode().FindBelow<Menu_MessagePopup>() is not null);
        Assert.False(AppManager.GetConnectManager.IsConnect);
    }

    private void Search(double secondsToRelay, int heard = int.MaxValue)
    {
        OpenHome();
        var open = RelayConnectManager.Line;
        RelayConnectManager.Line = client => _line = new SlowLine(_game.World, () => open(client), secondsToRelay, heard);
        Home.ClickBattleStart((int)eBattleType.ARENA);
    }

    private void AssertMeeting()
    {
        Until(() => AppManager.GetConnectManager.Participants is not null);
        Assert.False(AppManager.GameData.Battle.m_SinglePlay);
        Assert.Equal(2, AppManager.GetConnectManager.Participants.Length);
    }

    private sealed class SlowLine : IRelay
    {
        private readonly Queue<(double Arrival, Action Say)> _onTheWay = new();
        private readonly double _seconds;
        private IRelay _relay;

        /// <param name="heard">The number of messages that reach the relay; later ones are lost.</param>
        public SlowLine(World world, Func<IRelay> open, double seconds, int heard)
        {
            _seconds = seconds;
            Say(() => _relay = open());
            world.BeforeFixedStep += () =>
            {
                while (heard > 0 && _onTheWay.TryPeek(out var next) && next.Arrival <= Time.Now)
                {
                    heard--;
                    _onTheWay.Dequeue().Say();
                }
            };
        }

        public bool IsSpeaking => _onTheWay.Count > 0;

        public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
            Say(() => _relay.CreateRoom(name, properties, seenList));

        public Task JoinRoom(string name, int below) => Say(() => _relay.JoinRoom(name, below));

        public Task SetProperty(string name, string value) => Say(() => _relay.SetProperty(name, value));

        public Task RaiseEvent(byte code, byte[] content, int[] receivers) => Say(() => _relay.RaiseEvent(code, content, receivers));

        public Task Miss(int member) => Say(() => _relay.Miss(member));

        public Task Leave() => Say(() => _relay.Leave());

        private Task Say(Action say)
        {
            _onTheWay.Enqueue((Time.Now + _seconds, say));
            return Task.CompletedTask;
        }
    }
}
