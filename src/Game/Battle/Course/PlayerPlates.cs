using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the players of a side with name, emblem and points, on any banner with nodes named "player1_name", "partner1_emblem" and so on; 1
/// is the player's own side, 2 the other. An icon next to the points distinguishes trophies from victories.
/// </summary>
public static class PlayerPlates
{
    private static readonly string[] Places = ["player", "partner"];
    private static readonly Rgba OwnTint = Rgba.Parse("#FFD04A");

    /// <param name="points">Returns the text for a player's points; empty to show nothing.</param>
    public static void Show(Node side, int number, Scene_Battle scene, Func<BattleSeat, string> points)
    {
        var team = number == 1 ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam();
        var boss = number == 1 ? null : scene.Plan.TagMatch?.Bosses.FirstOrDefault();
        ShowBoss(side, boss);
        for (var i = 0; i < Places.Length; i++)
        {
            var name = Places[i] + number.ToString(CultureInfo.InvariantCulture);
            var player = boss is null && i < team.m_PlayerList.Count ? team.m_PlayerList[i] : null;
            foreach (var part in side.Children.Where(child => child.Name.StartsWith(name, StringComparison.Ordinal)))
            {
                part.Active = player is not null;
            }

            if (player is null)
            {
                continue;
            }

            var seat = scene.Plan.Seats[player.m_PlayerNo];
            var label = side.Part<Label>(name + "_name");
            label.Text = seat.Name;
            label.Tint = NameTint(scene, player);

            side.Part<Menu_EmblemContent>(name + "_emblem/Menu_EmblemContent").SetupNoResponse(seat.EmblemID, seat.PictureURL);
            var worth = points(seat);
            side.Part<Label>(name + "_winpoint").Text = worth;
            if (side.Find(name + "_sign") is { } sign)
            {
                sign.Active = worth.Length > 0;
                sign.Get<Image_Change>().ChangeIndex(scene.Plan.BattleType is eBattleType.TOURNAMENT or eBattleType.LIMITED_EVENT ? 1 : 0);
            }
        }
    }

    /// <summary>The local player's name is highlighted.</summary>
    public static Rgba NameTint(Scene_Battle scene, Battle_Player player) => player == scene.m_MyPlayer ? OwnTint : Rgba.White;

    /// <summary>Shows a boss instead of the computer players behind it.</summary>
    private static void ShowBoss(Node side, BossInfo? boss)
    {
        if (side.Find("enemy_info") is { } place)
        {
            place.Active = boss is not null;
            if (boss is not null)
            {
                place.Get<BossMark>().Setup(boss);
            }
        }
    }
}
