using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A unit summoned by another one, with its most important values.</summary>
public sealed class CalledUnit : Component
{
    private const int Places = 3;

    public UnitFace m_Face;
    public Label m_Name;
    public ShortList m_Values;

    /// <summary>Hides everything if there is none.</summary>
    /// <param name="title">Stands before the name.</param>
    public void Setup(UNIT_INFO? called, string title = "")
    {
        Node.Active = called is not null;
        if (called is null)
        {
            return;
        }

        m_Face.Setup(called.Data);
        m_Name.Text = string.Create(CultureInfo.InvariantCulture, $"{title}{called.ParamCalc.GetName()}  LV {called.Level}");
        m_Values.Fill(
            StatusData.ListOf(called).Where(value => value.m_ShortDisp).Take(Places),
            (Menu_Profile_UnitStatus row, StatusData value) => row.Setup(called, value));
    }
}
