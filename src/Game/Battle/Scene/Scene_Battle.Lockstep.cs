using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>Steps the battle. What is decided in one tick is carried out in the next.</content>
public sealed partial class Scene_Battle
{
    private readonly List<List<SyncCommand>> _inputs = [];

    private void StepBattle()
    {
        ExecState();
        while (_inputs.Count < Context.Players.Count)
        {
            _inputs.Add([]);
        }

        for (var i = 0; i < _inputs.Count; i++)
        {
            var decided = Context.Players[i].m_SyncPlayer.m_CommandList;
            _inputs[i].Clear();
            _inputs[i].AddRange(decided);
            decided.Clear();
        }

        Context.Tick(_inputs);
    }
}
