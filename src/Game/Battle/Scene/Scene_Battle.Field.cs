using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The battlefield as this client sees it. The battle counts in field coordinates, in which the first team stands at negative y; whoever
/// plays for the other side sees them turned round. The field's middle is the world's.
/// </content>
public sealed partial class Scene_Battle
{
    private const string TutorialMusic = "BGM_battle";

    /// <summary>Shows the ground and what lies on it.</summary>
    public Camera m_StageCamera;

    /// <summary>Shows units and effects, those in front over those behind.</summary>
    public Camera m_UnitCamera;

    /// <summary>The ground, and all that stands, flies and shines over it.</summary>
    public Node m_Node_Field;

    public Node m_Node_BackGround;

    private StageLayout _stageLayout;

    /// <summary>The picture is turned round, so that the local player's side is near.</summary>
    public bool m_ReverseFlg { get; private set; }

    /// <summary>Where a point of the field shows.</summary>
    public Vector2 ToView(Vec2 pos) => m_ReverseFlg ? new Vector2(-pos.X, -pos.Y) : new Vector2(pos.X, pos.Y);

    /// <summary>The point of the field that shows there.</summary>
    public Vec2 ToField(Vector2 view) => m_ReverseFlg ? new Vec2(-view.X, -view.Y) : new Vec2(view.X, view.Y);

    /// <summary>A place for the unit camera: what stands farther up is farther away.</summary>
    /// <param name="nearer">Brings it in front of what stands lower by as much.</param>
    public Vector3 ToView(Spot spot, float nearer = 0)
    {
        var ground = ToView(spot.Ground);
        return new Vector3(ground.X, ground.Y + spot.Height, ground.Y - nearer);
    }

    /// <summary>The place of the interface that lies over a point of the field.</summary>
    public Vector2 ToInterface(Spot spot) => ReferenceScreen.ToUnits(m_UnitCamera.ToScreen(ToView(spot)));

    /// <summary>The point of the field that is under the player's finger.</summary>
    public Vec2 GetInputToStagePos()
    {
        var touch = AppManager.Input.GetNowPos_UI() * ReferenceScreen.PixelsPerUnit + new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) / 2;
        var place = m_UnitCamera.ToWorld(touch);
        return ToField(new Vector2(place.X, place.Y));
    }

    /// <summary>The unit belongs to the side that is shown as one's own.</summary>
    public bool IsOwnSide(Battle_StageUnit unit) => unit.m_Player.GetFieldSide() == OwnSide;

    private void BuildStage()
    {
        var stages = M_STAGE_LIST.Instance;
        var document = new StageDataXml();
        var found = document.Load(stages.FindID(Plan.StageID) ?? stages.GetList()[0]) && document.MakeGameObject_Battle(m_Node_BackGround);
        _stageLayout = found ? document.GetLayout() : StageLayout.Empty;
        _stageBgm = ChooseMusic(document);
    }

    private StageBgm ChooseMusic(StageDataXml document)
    {
        if (Plan.KeepsMusic)
        {
            return null;
        }

        var music = Plan.BattleType switch
        {
            eBattleType.TUTORIAL => new StageBgm { m_Name = TutorialMusic, m_File = TutorialMusic, m_Loop = true },
            eBattleType.STORY => document.GetStageBgm("Story"),
            _ => document.GetStageBgm("Other"),
        };
        if (music is not null && Plan.Chance.m_BgmName is { Length: > 0 } surprise)
        {
            (music.m_Name, music.m_File, music.m_Loop) = (surprise, surprise, true);
        }

        if (music is not null && Plan.Music is { Length: > 0 } chosen)
        {
            (music.m_Name, music.m_File) = (nameof(Plan.Music), chosen);
        }

        return music;
    }
}
