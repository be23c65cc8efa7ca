using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <summary>
/// The battle on the screen. It builds a <see cref="BattleContext"/>, drives it, and owns what the views share: the field's geometry,
/// its cameras and the places for what comes and goes. What happens in the battle reaches the views by themselves, see
/// <see cref="BattleShows"/>.
/// </summary>
public sealed partial class Scene_Battle : SingletonSceneBase<Scene_Battle>
{
    /// <summary>The battle; none until the scene has been set up.</summary>
    public BattleContext Context { get; private set; }

    public BattlePlan Plan { get; private set; }

    public Battle_Player m_MyPlayer { get; private set; }
}
