using System.Numerics;

namespace Quillmoor.Game;

/// <content>Another place for the bar, and no name.</content>
public sealed partial class Menu_IconCommon
{
    public void SetEnable_NodeName(bool enable) => m_Node_Name.Active = enable;

    public void SetPosition_NodeBarNum(Vector3 place) => m_Node_BarNum.LocalPosition = place;
}
