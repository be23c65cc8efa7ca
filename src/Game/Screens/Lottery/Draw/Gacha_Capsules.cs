using System.Collections;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Rolls all capsules of a draw onto the boards and shows them for a moment.</summary>
public sealed class Gacha_Capsules : Ceremony
{
    private const float Between = 0.12f;
    private const float Rest = 1.5f;
    private const float Leaving = 0.5f;

    public ShortList m_Capsules;

    private IReadOnlyList<Menu_GachaCapsule> _capsules = [];

    /// <summary>A tap rolls all capsules at once, but doesn't shorten the moment after that.</summary>
    /// <param name="isLastPromised">Whether the last capsule is guaranteed to contain something good.</param>
    public IEnumerator Play(IReadOnlyList<M_REWARD_APPLY> rewards, bool isLastPromised)
    {
        Node.Active = true;
        var places = CapsulePlaces.For(rewards.Count);
        var number = 0;
        _capsules = m_Capsules.Fill(rewards, (Menu_GachaCapsule capsule, M_REWARD_APPLY reward) =>
        {
            var (place, size) = places[number++];
            capsule.Node.LocalPosition = new Vector3(place, 0);
            capsule.Node.LocalScale = new Vector3(size, size, 1);
            capsule.Setup(reward.GetUnitParam(), reward.GetTotalNum(), isLastPromised && number == rewards.Count);
            capsule.Node.Active = false;
        });
        var rolling = Run(Roll());
        yield return Until(() => _capsules.All(capsule => capsule.IsLoop), ShowAll);
        yield return Wait.Seconds(Rest);

        void ShowAll()
        {
            rolling.Stop();
            foreach (var capsule in _capsules)
            {
                capsule.Node.Active = true;
            }
        }
    }

    public IEnumerator Leave()
    {
        foreach (var capsule in _capsules)
        {
            capsule.SetOut();
        }

        yield return Wait.Seconds(Leaving);
        Node.Active = false;
    }

    private IEnumerator Roll()
    {
        foreach (var capsule in _capsules)
        {
            capsule.Node.Active = true;
            yield return Wait.Seconds(Between);
        }
    }
}
