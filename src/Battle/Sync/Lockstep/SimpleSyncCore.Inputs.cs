using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>Inputs: sampling, sending, receiving and storing them until their tick runs.</summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>For spectators. Players can't get further ahead of each other than the input buffer allows.</summary>
    private const int FurthestTickAhead = 1000;

    private readonly MessageWriter _message = new();
    private readonly List<InputData> _auxPlayersInputData = new(2);
    private readonly Queue<byte> _playersDisconnect = [];

    /// <summary>
    /// A spectator may receive the computer's inputs for a player before noticing that the player has left. They are kept until then.
    /// </summary>
    private readonly List<(SimpleSyncPlayer Player, SimpleSyncPlayer Sender, byte[] Content)> _earlyInputs = [];

    /// <summary>Keeps all inputs.</summary>
    public bool IsRecording { get; init; }

    /// <summary>Null without a recording.</summary>
    public ReplayRecord? GetSaveRecord() => IsRecording ? new ReplayRecord([.. _players.Values.Select(player => player.Copy())]) : null;

    private bool IsMadeHere(SimpleSyncPlayer player, int tick) =>
        !IsSpectator && (player == LocalPlayer || player.IsComputerAt(tick) || player.m_TimeOutFlag);

    /// <summary>
    /// Creates the inputs that this client is responsible for. They are sent to the whole room, so a late spectator misses nothing: earlier
    /// inputs are in the record.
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

    /// <param name="dropReporter">Set if the message reports the input's owner as lost.</param>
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
    /// Accepts a message completely or not at all, and for other players only reports that they are lost. Commands are checked when they
    /// run: their arguments by <see cref="SyncCommandLayout"/>, their meaning by <see cref="Battle_Player.RunCommands"/>.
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
            if (IsSpectator && player.IsHuman && _earlyInputs.Count < _players.Count * FurthestTickAhead)
            {
                _earlyInputs.Add((player, sender, content.ToArray()));
            }

            return;
        }

        // Inputs for past ticks would never be used, and inputs far ahead would make this client hurry.
        var input = player.NewData();
        if (tick >= SyncedTick && tick <= _ticks + (IsSpectator ? FurthestTickAhead : SyncBufferSize)
            && input.TryDeserialize(ref message) && message.AtEnd)
        {
            player.AddData(tick, input);
        }
        else
        {
            player.GiveBack(input);
        }
    }

    private void TakeEarlyInputs(SimpleSyncPlayer player)
    {
        foreach (var (_, sender, content) in _earlyInputs.FindAll(early => early.Player == player))
        {
            OnSyncedDataReceived(content, sender);
        }

        _earlyInputs.RemoveAll(early => early.Player == player);
    }

    private void ExecuteFrameStep()
    {
        foreach (var player in _activePlayers)
        {
            if (player.m_TakeOverTick == _ticks + 1)
            {
                // The computer's decisions in this tick are sent with the next input.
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
