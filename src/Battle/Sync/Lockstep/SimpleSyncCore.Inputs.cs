using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>The way of an input: sampled, sent, received, kept until its tick runs.</summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Of a battle that somebody watches. Players can't get further ahead of each other than their inputs reach.</summary>
    private const int FurthestTickAhead = 1000;

    private readonly MessageWriter _message = new();
    private readonly List<InputData> _auxPlayersInputData = new(2);
    private readonly Queue<byte> _playersDisconnect = [];

    /// <summary>Inputs are kept for ever.</summary>
    public bool IsRecording { get; init; }

    /// <summary>Null when nothing is recorded.</summary>
    public ReplayRecord GetSaveRecord() => IsRecording ? new ReplayRecord([.. _players.Values.Select(player => player.Copy())]) : null;

    private bool IsMadeHere(SimpleSyncPlayer player, int tick) =>
        !_spectator && (player == LocalPlayer || player.IsComputerAt(tick) || player.m_TimeOutFlag);

    /// <summary>
    /// Makes the inputs that are made at this client. Everybody in the room gets them: who comes to watch misses nothing, as whatever was
    /// sent before stands in the record.
    /// </summary>
    private void UpdateData()
    {
        foreach (var player in _activePlayers)
        {
            if (!IsMadeHere(player, _ticks) || player.IsDataReady(_ticks))
            {
                continue;
            }

            var input = player.TakeInput();
            if (player == LocalPlayer)
            {
                _callbacks.OnSyncedInput(input);
            }

            player.AddData(_ticks, input);
            if (!player.m_TimeOutFlag && _communicator.IsOnline)
            {
                _communicator.OpRaiseEvent(SEND_CODE, Encode(input, player.ID, _ticks));
            }
        }
    }

    /// <param name="dropReporter">Set when the message reports the input's owner as lost.</param>
    private ReadOnlySpan<byte> Encode(InputData input, byte owner, int tick, byte? dropReporter = null)
    {
        _message.Clear();
        _message.Int(tick);
        _message.Byte(owner);
        _message.Byte(dropReporter ?? 0);
        _message.Byte(dropReporter == null ? (byte)0 : (byte)1);
        input.Serialize(_message);
        return _message.Message;
    }

    /// <summary>
    /// Takes the message whole or not at all, and nobody's word for another player but a report that this player is lost. What the
    /// commands say is checked when they run: their shape by <see cref="SyncCommandLayout"/>, their sense by
    /// <see cref="Battle_Player.RunCommands"/>.
    /// </summary>
    private void OnSyncedDataReceived(ReadOnlySpan<byte> content, SimpleSyncPlayer sender)
    {
        var message = new MessageReader(content);
        var tick = message.Int();
        var owner = message.Byte();
        _ = message.Byte();
        var isReport = message.Byte() == 1;
        if (message.AtEnd || !_players.TryGetValue(owner, out var player) || player.m_TimeOutFlag)
        {
            return;
        }

        if (isReport)
        {
            OnReported(player, sender, tick);
            return;
        }

        if (player.IsComputerAt(tick) == (player == sender) || IsMadeHere(player, tick))
        {
            return;
        }

        // Inputs for ticks that are over would never be used up, and far ones would hurry this client.
        var input = player.NewData();
        if (tick >= SyncedTick && tick <= _ticks + (_spectator ? FurthestTickAhead : SyncBufferSize)
            && input.TryDeserialize(ref message) && message.AtEnd)
        {
            player.AddData(tick, input);
        }
        else
        {
            player.GiveBack(input);
        }
    }

    private void ExecuteFrameStep()
    {
        foreach (var player in _activePlayers)
        {
            if (player.m_TakeOverTick == _ticks + 1)
            {
                // What the computer decides in this tick travels with the next input.
                _playersDisconnect.Enqueue(player.ID);
            }
        }

        while (_playersDisconnect.TryDequeue(out var id))
        {
            _callbacks.OnPlayerDisconnection(id);
        }

        _auxPlayersInputData.Clear();
        foreach (var player in _activePlayers)
        {
            if (player.GetData(SyncedTick) is { } input)
            {
                _auxPlayersInputData.Add(input);
            }
        }

        _callbacks.OnStepUpdate(_auxPlayersInputData);
        if (IsRecording)
        {
            return;
        }

        foreach (var player in _activePlayers)
        {
            player.RemoveData(SyncedTick);
        }
    }
}
