using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The result after the battle: who won, which leaders have fallen, and the points.</summary>
public sealed class ResultScreen : Component
{
    /// <summary>Titles with their letters in the animation's flags.</summary>
    private static readonly (eJobTitle Title, char Flag)[] Titles = [(eJobTitle.KING, 'k'), (eJobTitle.GUARD, 'g'), (eJobTitle.HEALER, 'h')];

    /// <summary>
    /// Indices in a player's list of units, by position on the screen: guard and healer are on the same sides of their king as in the
    /// battle.
    /// </summary>
    private static readonly int[][] UnitsOnScreen = [[0, 2, 1], [0, 1, 2]];

    /// <summary>Index of the position for a partner's king; without a partner it shows one of the king's companions.</summary>
    private const int PartnersPlace = 2;
    private static readonly char[] PartnersFlag = ['h', 'g'];

    /// <summary>Offset that places each of two kings below its player's name.</summary>
    private const float BelowName = 150;

    private static readonly eJobTitle[] LeadersInList = [eJobTitle.KING, eJobTitle.HEALER, eJobTitle.GUARD];

    /// <summary>Animation value for an episode won with all stars.</summary>
    private const int CompleteVictory = 2;

    private Scene_Battle _scene;

    private Animator Animator => Node.Get<Animator>();

    private eBattleType Type => _scene.Plan.BattleType;

    private static bool HasRank => AppManager.UserData.m_T_ARENA_RANK.m_RankID >= T_ARENA_RANK.FirstRankWithPoints;

    public void Setup(Scene_Battle scene)
    {
        _scene = scene;
        Animator.SetBool("replay", scene.IsReplay);
        Animator.SetInt("result", scene.m_BattleResult switch
        {
            _ when !scene.TellsOutcome => 3,
            GameData.eBattleResult.DRAW => 2,
            GameData.eBattleResult.LOSE when !scene.IsWatchGame => 1,
            _ => 0,
        });
        if (scene.IsWatchGame)
        {
            Node.Part<Label>("Title/Win/Text").Text = Winners();
        }

        Animator.SetBool("multi", scene.Context.IsMultiBattle);
        Animator.SetBool("multi_chance", scene.Plan.TagMatch is not null);
        var story = StoryState();
        Animator.SetInt("story_state", story);

        // The announcement of a complete victory uses the same space.
        Node.Part<Label>("Title/Reason").Text =
            scene.TellsOutcome && story != CompleteVictory && scene.Outcome.GetReason() is { Length: > 0 } reason
                ? M_MESSAGE_MULTI_DICT.GetText(reason)
                : "";
        ShowSide(1, scene.m_DefTeam, scene.Plan.Start?.m_BattlePoint);
        ShowSide(2, scene.m_DefTeam.GetOpponentTeam(), scene.Plan.Start?.m_OppBattlePoint);
        ShowGain();
    }

    public void ClickReplay() => _scene.SetReplayOneMore();

    /// <summary>Spectators don't win or lose, but read who has.</summary>
    private string Winners()
    {
        var winner = _scene.Context.m_WinnerPlayerSide;
        if (winner == eFieldSide.NUM)
        {
            return "";
        }

        string[] names = winner == eFieldSide.BACK && _scene.Plan.TagMatch is { Bosses: [var boss, ..] }
            ? [M_UNIT_PARAM_DICT.Instance.Get(boss.ID).GetName()]
            : [.. _scene.Context.TeamOf(winner).m_PlayerList.Select(player => _scene.Plan.Seats[player.m_PlayerNo].Name)];
        return M_MESSAGE_MULTI_DICT.GetText(names.Length == 1 ? "mesBattle_Winner" : "mesBattle_Winners", names);
    }

    /// <param name="contestPoints">Only known to the players themselves.</param>
    private void ShowSide(int side, Battle_PlayerTeam team, int? contestPoints)
    {
        var root = Node.Part(Name("player{0}", side));
        PlayerPlates.Show(root.Part(Name("player{0}_name", side)), side, _scene, seat => Type switch
        {
            eBattleType.ARENA when HasRank && _scene.Plan.TagMatch is null && !_scene.IsWatchGame => Text(PointsBefore(seat)),
            eBattleType.TOURNAMENT when contestPoints is { } points => Text(points),
            _ => "",
        });

        var leader = team.GetTeamLeader();
        var isBoss = side == 2 && _scene.Plan.TagMatch is not null;
        var partner = _scene.Context.HasPartners && !isBoss ? team.m_PlayerList.Find(player => player != leader) : null;
        var seat = _scene.Plan.Seats[leader.m_PlayerNo];
        for (var i = 0; i < Battle_Player.MainUnits; i++)
        {
            var unit = UnitsOnScreen[side - 1][i];
            var place = root.Part(Name("player{0}_chr/chr{1:D2}", side, i + 1));
            place.Active = unit == 0 || seat.Posts.Contains(LeadersInList[unit]);
            place.Part<Picture>("icon_mask/icon_main").Sprite =
                AppManager.Resource.LoadUnitIcon(unit == 0 ? _scene.Plan.KingOf(leader) : seat.Units[unit].ID);
        }

        // If a post is empty, the remaining ones are centred.
        var row = root.Part(Name("player{0}_chr", side));
        var middle = row.Children.Where(place => place.Active).Average(place => place.LocalPosition.X);
        row.LocalPosition = row.LocalPosition with { X = -middle };

        foreach (var (title, flag) in Titles)
        {
            Animator.SetBool(Name("p{0}_{1}_dead", side, flag), leader.IsJobTitleDead(title));
        }

        if (partner is not null)
        {
            ShowPartner(side, row, partner);
        }
    }

    /// <summary>The server knows best, as a season may have ended during the battle.</summary>
    private int PointsBefore(BattleSeat seat) =>
        seat.UserID == GameData.UserID && _scene.m_TaskBattleResult is { IsStateOK: true, m_IsPutOff: false, m_ArenaPointBefore: { } points }
            ? points
            : seat.WinPoint;

    private void ShowPartner(int side, Node row, Battle_Player partner)
    {
        var (king, place) = (row.Part("chr01"), row.Part(Name("chr{0:D2}", PartnersPlace + 1)));
        place.Active = true;
        place.LocalScale = king.LocalScale;
        place.Part<Picture>("icon_mask/icon_main").Sprite = AppManager.Resource.LoadUnitIcon(_scene.Plan.KingOf(partner));
        (king.LocalPosition, place.LocalPosition, row.LocalPosition) =
            (new Vector3(-BelowName, 0, 0), new Vector3(BelowName, 0, 0), row.LocalPosition with { X = 0 });
        Animator.SetBool(Name("p{0}_{1}_dead", side, PartnersFlag[side - 1]), partner.IsJobTitleDead(eJobTitle.KING));
    }

    /// <summary>Shows points won or lost next to the player's total.</summary>
    private void ShowGain()
    {
        var answer = _scene.m_TaskBattleResult;
        var gain = Type switch
        {
            _ when _scene.m_MyPlayer is null || answer is { m_IsPutOff: true } => null,
            eBattleType.ARENA when HasRank => answer?.m_ArenaPoint ?? 0,
            eBattleType.TOURNAMENT when answer is { m_AddBattlePoint: > 0 } => answer.m_AddBattlePoint,
            _ => (int?)null,
        };

        // There is no space for it next to a partner's name, so it is shown between their kings, with the total.
        var place = _scene.Plan.TagMatch is null ? "player1" : "partner1";
        var label = Node.Part<Label>($"player1/player1_name/{place}_get_winpoint");
        label.Text = gain is { } points ? (points > 0 ? "+" : "") + Text(points) : "";
        if (gain is not null && label.Node.Find("Total") is { } total)
        {
            total.Active = true;
            total.Get<Label>().Text = Text(PointsBefore(_scene.Plan.Seats[_scene.m_MyPlayer!.m_PlayerNo]));
        }
    }

    /// <summary>1 if no points are at stake.</summary>
    private int StoryState()
    {
        if (!Type.IsPlayedAlone())
        {
            return 0;
        }

        var isComplete = _scene.IsEpisode && _scene.m_BattleResult == GameData.eBattleResult.WIN && _scene.MissingStars == 0;
        return isComplete ? CompleteVictory : 1;
    }

    private static string Name(string format, params object[] parts) => string.Format(CultureInfo.InvariantCulture, format, parts);

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
