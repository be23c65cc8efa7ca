using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// A scene in which developers watch units walk. The panel selects the unit; additional walkers show the next ones in the tables.
/// </summary>
public abstract class WalkerScene<T> : SingletonSceneBase<T>
    where T : Component
{
    public DevPanel m_Panel;
    public UnitWalker[] m_Walkers;

    private int _unitID;

    public override bool InitScene()
    {
        if (!base.InitScene() || !AppManager.Server.IsTaskEnd())
        {
            return false;
        }

        Choose(M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.First(row => row.m_DisposeType == DisposeType.DECK && row.IsNormalUnit).m_UnitID);
        m_Panel.Show(new DevPage("", () =>
            [UnitPages.UnitRow(RecordContext.Localized("ユニット名", "Unit"), () => _unitID, Choose), UnitPages.IDRow(() => _unitID, Choose)]));
        return true;
    }

    public override bool AndroidBack()
    {
        Leave();
        return true;
    }

    public void Leave() => AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);

    private void Choose(int unitID)
    {
        var units = M_UNIT_PARAM_DICT.Instance;
        var index = Math.Max(units.FindIdToIndex(unitID), 0);
        _unitID = units.FindIndex(index)!.m_UnitID;
        foreach (var (number, walker) in m_Walkers.Index())
        {
            walker.SetUnitID(units.FindIndex((index + number) % units.GetIndexMax())!.m_UnitID);
        }
    }
}
