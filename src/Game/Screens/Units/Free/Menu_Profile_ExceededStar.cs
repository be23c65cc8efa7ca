using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Five stars, some of them lit. Its node's children icon_star_1 to icon_star_5 each have a dark sprite and a lit one.</summary>
public sealed class Menu_Profile_ExceededStar : Component
{
    private const int Stars = 5;

    public void SetExceededStar(int count)
    {
        for (var i = 1; i <= Stars; i++)
        {
            Node.Find(string.Create(CultureInfo.InvariantCulture, $"icon_star_{i}"))?.Get<Image_Change>().ChangeIndex(i <= count ? 1 : 0);
        }
    }
}
