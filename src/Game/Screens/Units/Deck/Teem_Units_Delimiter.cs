using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Heads a group of the unit list.</summary>
public sealed class Teem_Units_Delimiter : Component
{
    public Label m_Title;
}
