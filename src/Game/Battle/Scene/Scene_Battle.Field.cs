using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>
/// The battlefield as seen by this client. The battle uses field coordinates with the first team at negative y; for players on the other
/// side the view is rotated. The field's centre is the world's origin.
/// </content>
public sealed partial class Scene_Battle
{
    private const string TutorialMusic = "BGM_battle";

    /// <summary>Draws the ground and everything lying on it.</summary>
    public Camera m_StageCamera;

    /// <summary>Draws units and effects, sorted by depth.</summary>
    public Camera m_UnitCamera;

    /// <summary>The ground, and all units and effects on it.</summary>
    public Node m_Node_Field;

    public Node m_Node_BackGround;

    private StageLayout _stageLayout;

    /// <summary>Whether the view is rotated to show the local player's side in front.</summary>
    public bool m_ReverseFlg { get; private set; }

    /// <summary>Converts a field position to view coordinates.</summary>
    public Vector2 ToView(Vec2 pos) => m_ReverseFlg ? new Vector2(-pos.X, -pos.Y) : new Vector2(pos.X, pos.Y);

    /// <summary>Converts a direction on the field, in degrees, to the view.</summary>
    public float ToView(float angle) => m_ReverseFlg ? angle + 180 : angle;

    /// <summary>Converts view coordinates to a field position.</summary>
    public Vec2 ToField(Vector2 view) => m_ReverseFlg ? new Vec2(-view.X, -view.Y) : new Vec2(view.X, view.Y);

    /// <summary>A position for the unit camera: higher up on the screen is farther away.</summary>
    /// <param name="nearer">Draws it in front of things that are lower by up to this amount.</param>
    public Vector3 ToView(Spot spot, float nearer = 0)
    {
        var ground = ToView(spot.Ground);
        return new Vector3(ground.X, ground.Y + spot.Height, ground.Y - nearer);
    }

    /// <summary>The interface coordinates above a point of the field.</summary>
    public Vector2 ToInterface(Spot spot) => ReferenceScreen.ToUnits(m_UnitCamera.ToScreen(ToView(spot)));

    /// <summary>The field position under the pointer.</summary>
    public Vec2 GetInputToStagePos()
    {
        var touch = AppManager.Input.GetNowPos_UI() * ReferenceScreen.PixelsPerUnit + new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) / 2;
        var place = m_UnitCamera.ToWorld(touch);
        return ToField(new Vector2(place.X, place.Y));
    }

    /// <summary>Whether the unit belongs to the side shown as the player's own.</summary>
    public bool IsOwnSide(Battle_StageUnit unit) => unit.m_Player.GetFieldSide() == OwnSide;

    private void BuildStage()
    {
        var stages = M_STAGE_LIST.Instance;
        var stage = stages.FindID(Plan.StageID) ?? stages.FindIndex(0) ?? new M_STAGE();
        var document = new StageDataXml();
        document.Load(stage);
        document.MakeGameObject_Battle(m_Node_BackGround);
        _stageLayout = document.GetLayout();
        _stageBgm = ChooseMusic(document);
    }

    private StageBgm? ChooseMusic(StageDataXml document)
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
        if (music is not null && Plan.Music is { Length: > 0 } chosen)
        {
            (music.m_Name, music.m_File) = (nameof(Plan.Music), chosen);
        }

        if (music is not null && Plan.ChanceMusic is { Length: > 0 } surprise)
        {
            (music.m_Name, music.m_File, music.m_Loop) = (surprise, surprise, true);
        }

        return music;
    }
}
