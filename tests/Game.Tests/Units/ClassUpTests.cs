using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>A new class that comes by itself, with copies of a unit.</summary>
public sealed class ClassUpTests : OfflineGameTests
{
    [Fact]
    public void A_new_class_is_presented_and_taps_hurry_only_the_end()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 3, m_Level = 8 });
        var window = Menu_AutoClassUpWindow.Create(unit).Get<Menu_AutoClassUpWindow>();
        Menu_Profile_UnitStepup[] Rows() => [.. window.m_Stepup_Values.Node.AllBelow<Menu_Profile_UnitStepup>().Where(row => row.Node.Active)];
        Assert.Equal(["m_HPMaster", "m_AttackPower"], Rows().Select(row => row.Node.Name));
        Assert.Equal($"{unit.HpMax}", Rows()[0].m_Value_new.Text);

        // What is given stays as it is: the window works on copies.
        Assert.Equal(3, unit.Data.m_ClassID);
        for (var i = 0; i < 6; i++)
        {
            Run(0.5);
            window.ClickScreenTap();
        }

        Assert.False(Rows()[0].UpdateApplyLoop());
        Run(2);
        Assert.All(Rows(), row => Assert.True(row.UpdateApplyLoop()));
        window.ClickScreenTap();
        Run(0.5);
        Assert.False(window.IsAlive());
    }

    [Fact]
    public void A_class_to_which_no_step_leads_holds_nobody_up()
    {
        var unit = new UNIT_INFO();
        unit.SetDataParam(new T_UNIT_DATA { m_UnitID = 20, m_ClassID = 77 });
        var window = Menu_AutoClassUpWindow.Create(unit);
        _game.Frames(2);
        Assert.False(window.IsAlive());
    }
}
