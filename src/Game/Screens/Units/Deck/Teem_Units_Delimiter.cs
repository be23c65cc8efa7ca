using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The heading of a group in the unit list.</summary>
public sealed class Teem_Units_Delimiter : Component
{
    public Label m_Title;
}
