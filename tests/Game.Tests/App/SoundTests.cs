using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public sealed class SoundTests : IDisposable
{
    private readonly GameWorld _game = new GameWorld().Start();

    private static SoundClip Clip => AppManager.Audio.m_ResSE[(int)eResSE.SE_CLICK];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_kept_player_can_play_repeatedly()
    {
        var player = new Node("player").Add<SoundPlay>();
        player.SetDestroy(false);
        for (var i = 0; i < 10; i++)
        {
            Assert.True(player.PlayCore(Clip, 1, loop: false));
        }

        player.Stop();
        Assert.True(player.Node.IsAlive());
        Assert.Equal(4, Enumerable.Range(0, 10).Count(_ => _game.Manager.SoundStart(Clip.Name)));
    }

    [Fact]
    public void A_sound_plays_four_times_at_once_and_the_fifth_is_dropped()
    {
        var players = Enumerable.Range(0, 5).Select(i => new Node($"{i}").Add<SoundPlay>()).ToArray();
        foreach (var player in players)
        {
            player.Play(Clip);
        }

        Assert.Equal([true, true, true, true, false], players.Select(p => p.IsAlive()));
        players[0].Node.Destroy();
        _game.Frames();
        Assert.True(new Node("next").Add<SoundPlay>().PlayCore(Clip, 1, loop: false));
    }

    /// <summary>Also when that happens in the frame in which it began.</summary>
    [Theory]
    [InlineData(0, 0.9)]
    [InlineData(1.5, 0.4)]
    public void A_loop_that_is_switched_off_ends_with_its_round(double roundsBefore, double goesOn)
    {
        _game.World.Clock.HasOnlyFrames = true;
        var loop = new Node("loop").Add<SoundPlay>();
        loop.PlayLoop(Clip);
        _game.Frames(1, roundsBefore * Clip.Seconds);
        loop.SetLoop(false);

        _game.Frames(1, goesOn * Clip.Seconds);
        Assert.True(loop.IsAlive());
        _game.Frames(1, 0.2 * Clip.Seconds);
        Assert.False(loop.IsAlive());
    }

    [Fact]
    public void A_muted_group_applies_its_new_volume_when_unmuted()
    {
        var level = -10f;
        var group = new VolumeGroup(() => level, db => level = db);
        group.SetVolume(0.5f);
        Assert.Equal(-45, level, 0.001f);

        group.SetMute(true);
        group.SetVolume(1);
        Assert.Equal(-80, level);
        group.SetMute(false);
        Assert.Equal(-10, level, 0.001f);
    }

    [Fact]
    public void A_node_plays_each_jingle_it_is_given_once()
    {
        var node = new Node("window");
        var jingle = node.Add<Jingle_OneShot>();
        var heard = "";
        foreach (var isNew in new[] { true, false, true })
        {
            node.Active = false;
            if (isNew)
            {
                jingle.SetAudioClip(Clip);
            }

            node.Active = true;
            heard += AppManager.Audio.IsPlayJingle() ? "jingle " : "nothing ";
            AppManager.Audio.StopJingle();
        }

        Assert.Equal("jingle nothing jingle ", heard);
    }

    [Fact]
    public void A_failed_load_blocks_no_scene()
    {
        AppManager.CoroutineManager.AddAction(() => throw new InvalidOperationException("broken"));
        var done = false;
        AppManager.CoroutineManager.AddAction(() => done = true);
        Assert.True(AssetBundleSystem.IsBusy());
        _game.Until(() => !AssetBundleSystem.IsBusy());

        Assert.True(done);
        Assert.Contains("broken", Assert.Single(_game.TakeErrors()));
    }

    [Fact]
    public void A_load_goes_on_once_its_file_has_been_read()
    {
        var file = new TaskCompletionSource();
        var ended = false;
        AppManager.CoroutineManager.AddCoroutine(Load());
        _game.Frames(3);
        Assert.False(ended);
        file.SetResult();
        _game.Until(() => !AssetBundleSystem.IsBusy());
        Assert.True(ended);

        IEnumerator Load()
        {
            yield return file.Task;
            ended = true;
        }
    }

    [Fact]
    public void A_window_opens_also_while_its_template_is_still_being_read()
    {
        AppManager.Resource.Global_PrefabAsync(nameof(Menu_MessagePopup));
        Assert.NotNull(AppManager.Resource.Global_Prefab(nameof(Menu_MessagePopup)));
        _game.Until(() => !AssetBundleSystem.IsBusy());
    }
}
