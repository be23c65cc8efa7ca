using Microsoft.Extensions.Logging.Abstractions;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Game.Tests;

/// <summary>A new class reached automatically with copies of a unit.</summary>
public sealed class ClassUpTests : OfflineGameTests
{
    [Fact]
    public void A_new_class_is_presented_and_taps_skip_only_the_end()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 3, m_Level = 8 });
        var window = Menu_AutoClassUpWindow.Create(unit).Get<Menu_AutoClassUpWindow>();
        Menu_Profile_UnitStepup[] Rows() => [.. window.m_Stepup_Values.Node.AllBelow<Menu_Profile_UnitStepup>().Where(row => row.Node.Active)];
        Assert.Equal(["m_HPMaster", "m_AttackPower"], Rows().Select(row => row.Node.Name));

        // The given unit isn't changed: the window works on copies.
        Assert.Equal(3, unit.Data.m_ClassID);
        for (var i = 0; i < 6; i++)
        {
            Run(0.5);
            window.ClickScreenTap();
        }

        Assert.False(Rows()[0].UpdateApplyLoop());
        Run(2);
        Assert.All(Rows(), row => Assert.True(row.UpdateApplyLoop()));
        Assert.Equal($"{unit.HpMax}", Rows()[0].m_Value_new.Text);
        window.ClickScreenTap();
        Run(0.5);
        Assert.False(window.IsAlive());
    }

    [Fact]
    public void All_values_that_a_class_raises_are_on_the_screen()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 3 });
        var listed = StatusData.ListOf(unit).Select(value => value.m_StatsuStr).ToArray();
        unit.ParamBase.m_ClassUp_StatusTable = string.Join('\n', listed.Select(value => $"+:1:1:{value}"));
        var window = Menu_AutoClassUpWindow.Create(unit).Get<Menu_AutoClassUpWindow>();
        Run(5);

        var rows = window.m_Stepup_Values.Node.AllBelow<Menu_Profile_UnitStepup>().Where(row => row.Node.ActiveInTree).ToArray();
        Assert.Equal(listed, rows.Select(row => row.Node.Name));
        Assert.All(rows, row => Assert.True(_game.World.Screen.Shows(ShownNodes.Middle(row.Node).Value)));
    }

    [Fact]
    public void A_copy_that_raises_the_class_is_presented_before_the_list_continues()
    {
        var rewards = new Rewards(GameTables.Load(Folders.FindUp("content"), "", NullLogger.Instance), new Random(1));
        var owner = new Player { Data = { m_T_UNIT = [new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 2, m_Overlap = 8 }] } };
        M_REWARD_APPLY[] given =
        [
            .. rewards.Grant(owner, eApplyType.UNIT, 20, 1),
            .. rewards.Grant(owner, eApplyType.UNIT, 20, 1),
            .. rewards.Grant(owner, eApplyType.ITEM, ITEM_ID.COIN, 5),
        ];
        OpenHome();
        var list = Home.PopupCreate<Battle_ResultRewardWindow>();
        list.SetupAll([.. given], "mesBattle_Rewards_Title");
        Battle_ResultRewardContent[] Entries() =>
            [.. list.m_ItemNode.AllBelow<Battle_ResultRewardContent>().Where(entry => entry.Node.ActiveInTree)];
        string Bar(int entry) => Entries()[entry].Node.GetBelow<Menu_IconCommon>().m_Node_BarNum.GetBelow<Label>().Text;

        Until(() => AppManager.GetPopupNode.FindBelow<Menu_AutoClassUpWindow>() is not null);
        Assert.Equal(["9/10", "10/10"], [Bar(0), Bar(1)]);
        Run(1);
        Assert.Equal(2, Entries().Length);

        Until(() => AppManager.GetPopupNode.FindBelow<Menu_AutoClassUpWindow>() is null);
        Until(() => Entries().Length == 3);
        Assert.Equal("1/15", Bar(1));
        Run(1);
        list.ClickOk();
        Run(1);
        Assert.False(list.IsAlive());
    }

    [Fact]
    public void A_class_that_needs_only_copies_is_presented()
    {
        M_STEP_PTN_LIST.Instance.InitList([new M_STEP_PTN { m_Ptn = 1, m_Step = 2, m_Material_ItemNumJson = "[4]" }]);
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 3 });
        var window = Menu_AutoClassUpWindow.Create(unit);
        _game.Frames(2);
        Assert.True(window.IsAlive());
    }

    [Fact]
    public void An_unreachable_class_closes_its_window()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 77 });
        var window = Menu_AutoClassUpWindow.Create(unit);
        _game.Frames(2);
        Assert.False(window.IsAlive());
    }
}
