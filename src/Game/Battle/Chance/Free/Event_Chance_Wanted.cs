using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The poster of somebody who made the game and is wanted for a duel. It bears a stamp after a victory.</summary>
[UsesAnimation("UI_event_wanted01a", Sets = "target select")]
public sealed class Event_Chance_Wanted : Component
{
    public Label m_Number;

    private int _targetID;

    public static Event_Chance_Wanted Create(Node root, CHANCE_DATA chance)
    {
        var panel = Scene_Battle.Open("UI_event_wanted01a", root).Get<Event_Chance_Wanted>();
        panel.Node.Active = false;
        panel.Setup(chance);
        return panel;
    }

    public void Setup(CHANCE_DATA chance)
    {
        _targetID = chance.m_DeveloperID;
        m_Number.Text = string.Create(CultureInfo.InvariantCulture, $"No. {_targetID}");
    }

    public void PlayStart() => Play(1);

    public void PlayResult(GameData.eBattleResult result)
    {
        if (result == GameData.eBattleResult.WIN)
        {
            Play(2);
        }
    }

    private void Play(int part)
    {
        Node.Active = true;
        Node.Get<Animator>().SetInt("target", _targetID);
        Node.Get<Animator>().SetInt("select", part);
    }
}
