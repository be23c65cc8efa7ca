using System.Buffers.Binary;
using System.Collections;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The setup messages between the players of a room before the battle: their units, and how far each client is. Messages aren't lost, so
/// each is sent once; only waiting clients send repeated heartbeats.
/// </summary>
public sealed class BattleExchange
{
    private const int NoTagMatch = -1;

    /// <summary>Maximum size in bytes of a decompressed setup.</summary>
    private const int LongestSetup = 1024 * 1024;

    private const float MatchingTimeoutLimit = 30;
    private const float LimitOfTeams = 120;
    private const float BetweenWords = 1;

    private readonly RelayClient? _client;
    private readonly RelayMember[] _people;
    private readonly HashSet<(SceneEvent What, int Sender)> _heard = [];
    private readonly float _limit;
    private readonly BroughtUnits _brought;

    private SetupUserData[] _setups;

    /// <summary>Measured in frame time, so that the client's own delays don't count as waiting for others.</summary>
    private double? _waitsSince;

    /// <summary>Whether a player has sent what the others wait for.</summary>
    private Func<RelayMember, bool> _isThere = _ => true;

    private bool _isDeceived;

    /// <summary>Those who left first: the others leave as soon as they notice it.</summary>
    private RelayMember[] _lost = [];

    /// <summary>The latest step for which this client has waited, for the log.</summary>
    public string Awaited { get; private set; } = "";

    /// <param name="client">Null for a battle without a room.</param>
    /// <param name="people">In the order of their numbers; the computer players follow.</param>
    /// <param name="seats">Number of human and computer players.</param>
    /// <param name="terms">The rules that all players must follow.</param>
    public BattleExchange(RelayClient? client, RelayMember[] people, int seats, BattleTerms terms)
    {
        _brought = new BroughtUnits(people, terms.AddedCards, terms.CommonLevel);
        _client = client;
        _people = people;
        _setups = new SetupUserData[seats];
        _limit = seats > 2 ? LimitOfTeams : MatchingTimeoutLimit;
        if (client is not null)
        {
            client.SceneEventRaised += OnEventDataReceived;
            client.RoomChanged += NoteLoss;
            NoteLoss();
            client.IsHeld = false;
        }
    }

    /// <summary>By player number.</summary>
    public IReadOnlyList<SetupUserData> Setups => _setups;

    /// <summary>
    /// The opponents that two players fight together; null if they fight each other. Known from the room leader's first message on.
    /// </summary>
    public M_TAG_MATCH_DATA? TagMatch { get; private set; }

    /// <inheritdoc cref="BroughtUnits.HighestOfComputers"/>
    public int HighestOfComputers => _brought.HighestOfComputers;

    /// <summary>Whether a player left before the battle began, or keeps the others waiting for too long.</summary>
    public bool HasFailed => _client is not null
        && (_client.IsOver
            || _isDeceived
            || Time.Now - _waitsSince > _limit
            || _people.Any(HasLeft));

    /// <summary>The players who caused the failure; empty if this client's own connection was lost.</summary>
    public IEnumerable<RelayMember> Absentees => _client is null or { IsOver: true } ? []
        : _lost.Length > 0 ? _lost
        : _people.Where(person => !_isThere(person) || (_isDeceived && person == _people[0]));

    public bool HasLeft(RelayMember person) => !Array.Exists(_client?.Room?.Members ?? [], member => member.Id == person.Id);

    /// <summary>
    /// Reports that this client has reached a step, and waits for the others. Once the battle waits for a client, the relay treats it as
    /// lost if it is silent.
    /// </summary>
    public IEnumerator Reach(SceneEvent step)
    {
        var lastWord = double.NegativeInfinity;
        return WaitFor(
            $"{step}", person => _client is null || person.Id == _client.PlayerId || _heard.Contains((step, person.Id)), Tell);

        void Tell()
        {
            if (Time.Since(lastWord) >= BetweenWords)
            {
                lastWord = Time.Now;
                _client?.Tell(step, Array.FindIndex(_people, person => person.Id == _client.PlayerId));
            }
        }
    }

    public static PLAYER_INFO InfoOf(RelayMember member) => new()
    {
        m_UserID = member.UserID,
        m_Name = member.Name,
        m_EmblemID = member.EmblemID,
        m_TwitterProfileImageURL = member.PictureURL,
        m_TacNameID = member.TacNameID,
        m_WinPoint = member.ArenaPoint,
    };

    public void SendSetupUserData(SetupUserData setup)
    {
        _setups[setup.m_ID] = setup;
        _client?.Tell(SceneEvent.SETUP_DATA, azSerializer.Pack(setup));
    }

    /// <summary>Sent by the room's leader before any player data.</summary>
    public void SendBattleMode(M_TAG_MATCH_DATA? match)
    {
        SetupBattleMode(match);
        _client?.Tell(SceneEvent.BATTLE_MODE, match?.No ?? NoTagMatch);
    }

    /// <summary>Compares the leader's message with the server's response.</summary>
    public void CheckBattleMode(M_TAG_MATCH_DATA? match) => _isDeceived |= match != TagMatch;

    /// <summary>Waits until the players of the first seats are known.</summary>
    public IEnumerator AllPlayerSetupEnd(int seats) =>
        WaitFor($"{SceneEvent.SETUP_DATA}", person => Enumerable.Range(0, seats).All(seat => _setups[seat] is not null || !MaySpeakFor(person.Id, seat)));

    private void NoteLoss() => _lost = _lost.Length > 0 ? _lost : [.. _people.Where(HasLeft)];

    private IEnumerator WaitFor(string what, Func<RelayMember, bool> isThere, Action? meanwhile = null)
    {
        Awaited = what;
        _isThere = isThere;
        _waitsSince = Time.Now;
        yield return Wait.Until(() =>
        {
            meanwhile?.Invoke();
            return _people.All(isThere);
        });
        _waitsSince = null;
    }

    /// <summary>Adds seats for the computer players behind the two who fight together.</summary>
    private void SetupBattleMode(M_TAG_MATCH_DATA? match)
    {
        if (match is not null && TagMatch is null && _setups.Length == Game.TagMatch.PlayersPerTeam)
        {
            TagMatch = match;
            Array.Resize(ref _setups, Game.TagMatch.PlayersPerTeam * 2);
        }
    }

    private void OnEventDataReceived(SceneEvent what, ReadOnlySpan<byte> content, int sender)
    {
        if (!Array.Exists(_people, person => person.Id == sender))
        {
            return;
        }

        if (what == SceneEvent.BATTLE_MODE)
        {
            if (sender == _people[0].Id && BinaryPrimitives.TryReadInt32LittleEndian(content, out var match) && match != NoTagMatch)
            {
                SetupBattleMode(M_TAG_MATCH_DATA_DICT.Instance.Find(match));
            }
        }
        else if (what != SceneEvent.SETUP_DATA)
        {
            _heard.Add((what, sender));
        }
        else if (_setups.Contains(null)
            && azSerializer.TryUnpack<SetupUserData>(Encoding.ASCII.GetString(content), out var setup, LongestSetup)
            && setup is not null
            && MaySpeakFor(sender, setup.m_ID)
            && IsPlayable(setup))
        {
            _setups[setup.m_ID] ??= setup;
        }
    }

    /// <summary>Clients send only their own data, and the room's leader also that of the computer players.</summary>
    private bool MaySpeakFor(int sender, int seat) => seat >= 0 && seat < _setups.Length
        && (seat < _people.Length ? _people[seat].Id == sender : _people[0].Id == sender);

    /// <summary>The players' profiles come from the server, and their units' values from the tables.</summary>
    private bool IsPlayable(SetupUserData setup)
    {
        var isComputer = setup.m_ID >= _people.Length;
        if (!setup.TakeParamFromTables(isComputer) || !_brought.IsPossible(setup, TagMatch))
        {
            return false;
        }

        if (!isComputer)
        {
            setup.m_playerInfo = InfoOf(_people[setup.m_ID]);
        }

        return true;
    }
}
