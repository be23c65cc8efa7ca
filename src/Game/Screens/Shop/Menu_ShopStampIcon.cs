using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a random, delighted sticker on a sale now and then.</summary>
public sealed class Menu_ShopStampIcon : Component
{
    private const int Stamps = 4;

    public Sprites_Anim m_SpriteAnime;

    protected override void OnStart()
    {
        Grow(0);
        Run(Visit());
    }

    private IEnumerator Visit()
    {
        const float seen = 3;
        const int shortestAbsence = 10;
        const int longestAbsence = 14;
        while (true)
        {
            m_SpriteAnime.SetSprites(AppManager.Resource.LoadStampAnims(Random.Shared.Next(Stamps) + 1));
            yield return Wait.Seconds(0.1f);
            yield return Turn(0, 1);
            yield return Wait.Seconds(seen);
            yield return Turn(1, 0);
            yield return Wait.Seconds(Random.Shared.Next(shortestAbsence, longestAbsence + 1));
        }
    }

    private IEnumerator Turn(float from, float to)
    {
        const float seconds = 0.2f;
        for (var time = 0f; time < seconds; time += Time.Delta)
        {
            Grow(from + ((to - from) * time / seconds));
            yield return null;
        }

        Grow(to);
    }

    private void Grow(float size) => Node.LocalScale = Node.LocalScale with { X = size, Y = size };
}
