using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <summary>
/// The battle on the screen. It builds a <see cref="BattleContext"/>, runs it, and owns what the views share: the field's coordinates, the
/// cameras and the parent nodes. The views receive the battle's events through <see cref="BattleShows"/>.
/// </summary>
public sealed partial class Scene_Battle : SingletonSceneBase<Scene_Battle>
{
    /// <summary>The battle; null until the scene has been set up.</summary>
    public BattleContext Context { get; private set; }

    public BattlePlan Plan { get; private set; }

    public Battle_Player? m_MyPlayer { get; private set; }
}
