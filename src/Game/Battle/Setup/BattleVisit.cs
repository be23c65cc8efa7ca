using System.Collections;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Joins a running battle as a spectator: it enters the room and requests the inputs so far from the room's leader. Later inputs arrive as
/// for all others in the room.
/// </summary>
public sealed class BattleVisit
{
    private const float Patience = 30;

    private readonly RelayClient _client;
    private readonly int _watchedUserID;
    private readonly double _deadline = Time.Now + Patience;

    private int? _asked;
    private bool _isUnreadable;

    /// <param name="watchedUserID">The player whose side is shown in front.</param>
    public BattleVisit(RelayClient client, int watchedUserID)
    {
        _client = client;
        _watchedUserID = watchedUserID;
        client.SceneEventRaised += OnEventDataReceived;
    }

    /// <summary>Set when <see cref="Run"/> has finished.</summary>
    public BattlePlan? Plan { get; private set; }

    /// <summary>Whether no player is left to send the record, or none has responded in time.</summary>
    public bool HasFailed => Plan is null && (_client.IsOver || _isUnreadable || _client.Leader is null || Time.Now > _deadline);

    /// <summary>Shows the progress on the loading screen.</summary>
    public IEnumerator Run()
    {
        AppManager.Instance.Load_Message("mesCom_ParticipantInfo", waitFont: false);
        while (Plan is null)
        {
            if (_client.Leader is { } leader && _asked != leader && !HasFailed)
            {
                _asked = leader;
                _client.Tell(SceneEvent.RECORD_PLEASE);
            }

            yield return null;
        }

        AppManager.Instance.Load_Message("mesCom_ProgressStatus", waitFont: false);
    }

    private void OnEventDataReceived(SceneEvent what, ReadOnlySpan<byte> content, int sender)
    {
        if (what != SceneEvent.RECORD || sender != _client.Leader || Plan is not null)
        {
            return;
        }

        var plan = ReplayUtils.LoadData(Encoding.ASCII.GetString(content));
        _isUnreadable = plan is null;
        Plan = plan is null ? null : plan with
        {
            Settings = plan.Settings with { ReplayMode = ReplayMode.NO_REPLAY },
            RoomName = _client.Room!.Name,
            m_WatchingReverse = plan.Seats.FindIndex(seat => seat.UserID == _watchedUserID) >= plan.PlayersPerTeam,
        };
    }
}
