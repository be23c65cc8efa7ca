namespace Quillmoor.Battle;

/// <summary>What rides on every attack.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>The unit was hit: the attacker's status, its own counter-attack.</summary>
    public void SetSubSkill(Battle_StageUnit attacker) => throw new NotImplementedException();
}
