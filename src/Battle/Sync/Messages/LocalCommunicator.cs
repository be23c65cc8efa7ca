namespace Quillmoor.Battle;

/// <summary>For battles without a room: returns every message to the sender at once.</summary>
public sealed class LocalCommunicator : ICommunicator
{
    private OnEventReceived? _listener;

    public bool IsOnline => false;

    public int PlayerId => 1;

    public IReadOnlyList<SimpleSyncPlayerInfo> RoomPlayers => [];

    public void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int>? toPlayers = null) =>
        _listener?.Invoke(eventCode, message, 0);

    public void Miss(int playerId)
    {
    }

    public void LeaveRoom()
    {
    }

    public void AddEventListener(OnEventReceived listener) => _listener = listener;
}
