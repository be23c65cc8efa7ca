using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Small helpers that many screens share.</summary>
public static partial class Util
{
    /// <summary>Gives greyed-out buttons the same mauve as those that are painted off.</summary>
    private static readonly Rgba Off = new(0.8f, 0.74f, 0.85f);

    public static Node FindDeep(Node node, string name) => node.FindDeep(name);

    /// <summary>Makes the template that is named like its class, below a node; the caller sets it up in the same frame.</summary>
    public static T Create<T>(Node parent)
        where T : Component => Menu_PopupWindowBase.CreatePrefab(parent, typeof(T).Name).Get<T>();

    /// <summary>Moves a node below another, keeping its local place, and gives it and everything below it the parent's layer.</summary>
    public static void SetParentAndLayer(Node node, Node parent)
    {
        node.SetParent(parent);
        if (node.Layer != parent.Layer)
        {
            node.SetLayerBelow(parent.Layer);
        }
    }

    /// <summary>Greys out a button and its texts, and keeps taps from its picture.</summary>
    public static void SetBtnEnable(Node button, bool enable)
    {
        if (button.GetBelow<Picture>() is { } picture)
        {
            SetGrey(picture, !enable);
            picture.TakesTaps = enable;
        }

        foreach (var label in button.AllBelow<Label>().Where(l => l.Node.ActiveInTree))
        {
            label.Shade = enable ? Rgba.White : Off;
        }
    }

    /// <summary>Buttons have a face for it. Elsewhere a darker yellow would look like another one, so the colour goes as well.</summary>
    public static void SetGrey(Picture picture, bool grey)
    {
        if (picture.Node.Get<PressedLook>() is { Off: not null } look)
        {
            look.SetOff(grey);
            return;
        }

        picture.Tint = grey ? Off : Rgba.White;
        picture.Grey = grey ? 1 : 0;
    }

    /// <summary>What can't be used is half as bright.</summary>
    public static Rgba OnOffTint(bool on) => on ? Rgba.White : new Rgba(0.5f, 0.5f, 0.5f);

    /// <summary>A picture's size at 100 pixels to a unit.</summary>
    public static Vector2 SpriteToSize(Sprite sprite)
    {
        var size = sprite.FullSize * (ReferenceScreen.PixelsPerUnit / sprite.PixelsPerUnit);
        return new Vector2(MathF.Truncate(size.X), MathF.Truncate(size.Y));
    }
}
