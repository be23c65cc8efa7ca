using System.Collections;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// How somebody comes to watch a battle in the middle: they enter its room and ask whoever leads it for everything that has happened. What
/// happens from then on they hear like everybody else there.
/// </summary>
public sealed class BattleVisit
{
    private const float Patience = 30;

    private readonly RelayClient _client;
    private readonly int _watchedUserID;
    private readonly float _deadline = Time.Now + Patience;

    private int? _asked;
    private bool _isUnreadable;

    /// <param name="watchedUserID">Stands near.</param>
    public BattleVisit(RelayClient client, int watchedUserID)
    {
        _client = client;
        _watchedUserID = watchedUserID;
        client.SceneEventRaised += OnEventDataReceived;
    }

    /// <summary>There once <see cref="Run"/> is through.</summary>
    public BattlePlan Plan { get; private set; }

    /// <summary>Nobody is left who could tell, or they don't.</summary>
    public bool HasFailed => Plan is null && (_client.IsOver || _isUnreadable || _client.Leader is null || Time.Now > _deadline);

    /// <summary>Says on the loading screen how far it is.</summary>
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
            ReplayMode = ReplayMode.NO_REPLAY,
            RoomName = _client.Room.Name,
            IsReversed = plan.Seats.FindIndex(seat => seat.UserID == _watchedUserID) >= plan.PlayersPerTeam,
        };
    }
}
