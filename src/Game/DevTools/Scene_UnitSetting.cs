using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The entrance to the sandbox: selects the field on which to try out units.</summary>
public sealed class Scene_UnitSetting : SingletonSceneBase<Scene_UnitSetting>
{
    public DevPanel m_Panel;

    private int _stage;

    public override bool AndroidBack()
    {
        Leave();
        return true;
    }

    public void Leave() => AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        var stages = M_STAGE_LIST.Instance.GetList();
        m_Panel.Show(new DevPage("", () =>
        [
            DevRow.Choice(
                RecordContext.Localized("ステージ", "Field"), () => _stage, stage => _stage = stage,
                [.. stages.Select(stage => stage.GetName())]),
            DevRow.Press((RecordContext.Localized("開始", "Begin"), () => Begin(stages[_stage].m_StageID))),
        ]));
        return true;
    }

    private static void Begin(int stage)
    {
        AppManager.GameData.Battle = new ChosenBattle(SandboxPlan.Make(stage));
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
    }
}
