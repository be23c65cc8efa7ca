using System.Collections;
using System.Numerics;

namespace Quillmoor.Battle.Tests;

/// <summary>Values that observers of a battle share over its lockstep.</summary>
public sealed class SharedValuesTests
{
    [Fact]
    public void All_clients_read_the_same_values_in_a_tick()
    {
        var room = new FakeRoom(clients: 2, delay: 2, jitter: 3);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        var followers = clients.Select(client => new Follower(client)).ToArray();

        LockstepClient.Run(room, clients, steps: 200);

        var shared = Math.Min(followers[0].Read.Count, followers[1].Read.Count);
        Assert.True(shared > 150);
        Assert.Equal(followers[0].Read[..shared], followers[1].Read[..shared]);
        Assert.Contains("1:50 2:50", followers[0].Read);
    }

    [Fact]
    public void Every_kind_of_value_is_received_unchanged()
    {
        var (sent, received, message) = (new InputData(), new InputData(), new MessageWriter());
        sent.Set(3, (byte)200);
        sent.Set(3, "ふたつの城 and a bridge");
        sent.Set(3, -7);
        sent.Set(4, 0.1f);
        sent.Set(5, new Vector3(1, 2, 3));
        sent.Set(6, new Vector2(-1, 0.5f));
        sent.Set(7, new byte[] { 0, 255 });
        sent.Serialize(message);
        var reader = new MessageReader(message.Message);

        Assert.True(received.TryDeserialize(ref reader) && reader.AtEnd);
        Assert.Equal(7, received.Count);
        Assert.Equal(((byte)200, "ふたつの城 and a bridge", -7), (received.Get<byte>(3), received.Get<string>(3), received.Get<int>(3)));
        Assert.Equal((0.1f, new Vector3(1, 2, 3)), (received.Get<float>(4), received.Get<Vector3>(5)));
        Assert.Equal((new Vector2(-1, 0.5f), 0), (received.Get<Vector2>(6), received.Get<int>(6)));
        Assert.Equal([0, 255], received.Get<byte[]>(7));
    }

    [Fact]
    public void Setting_a_value_that_cant_be_sent_throws()
    {
        var (sent, received, message) = (new InputData(), new InputData(), new MessageWriter());
        var longest = new string('城', 4096 / 3);
        sent.Set(1, longest);
        Assert.Throws<ArgumentException>(() => sent.Set(2, longest + '城'));
        Assert.Throws<ArgumentException>(() => sent.Set<string>(2, null));
        sent.Serialize(message);
        var reader = new MessageReader(message.Message);

        Assert.True(received.TryDeserialize(ref reader) && reader.AtEnd);
        Assert.Equal(longest, received.Get<string>(1));
    }

    [Fact]
    public void A_coroutine_can_stop_all_and_start_one()
    {
        var steps = 0;
        var scheduler = new CoroutineScheduler(() => 0);
        scheduler.StartCoroutine(Count());
        scheduler.StartCoroutine(StopAll());
        scheduler.UpdateAllCoroutines();
        Assert.Equal((0, true), (steps, scheduler.HasCoroutines));
        scheduler.UpdateAllCoroutines();
        Assert.Equal((1, false), (steps, scheduler.HasCoroutines));

        IEnumerator Count()
        {
            steps++;
            yield break;
        }

        IEnumerator StopAll()
        {
            scheduler.StopAllCoroutines();
            scheduler.StartCoroutine(Count());
            yield break;
        }
    }

    [Fact]
    public void Coroutines_wait_in_battle_time()
    {
        var time = 0f;
        var log = new List<string>();
        var scheduler = new CoroutineScheduler(() => time);
        var first = scheduler.StartCoroutine(Steps("first", 2, 0.5f));
        scheduler.StartCoroutine(Steps("second", first));

        for (; time < 4; time += 0.25f)
        {
            scheduler.UpdateAllCoroutines();
        }

        Assert.Equal(["second 0", "first 0", "first 2", "first ends 2.5", "second ends 2.75"], log);
        Assert.False(scheduler.HasCoroutines);

        IEnumerator Steps(string name, params object[] waits)
        {
            foreach (var wait in waits)
            {
                log.Add(FormattableString.Invariant($"{name} {time}"));
                yield return wait;
            }

            log.Add(FormattableString.Invariant($"{name} ends {time}"));
        }
    }

    /// <summary>Shares its number of created inputs, and records the values of both players.</summary>
    private sealed class Follower : ISimpleSyncBehaviour
    {
        private const byte Key = 9;

        private readonly SimpleSyncInput _input;
        private int _made;

        public Follower(LockstepClient client)
        {
            _input = client.Manager.Input;
            client.Manager.RegisterISimpleSyncBehaviour(this);
        }

        public List<string> Read { get; } = [];

        public void OnSyncedInput() => _input.Set(Key, _made++);

        public void OnSyncedUpdate() => Read.Add($"1:{_input.Get<int>(1, Key)} 2:{_input.Get<int>(2, Key)}");
    }
}
