using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Small helpers that many screens share.</summary>
public static partial class Util
{
    /// <summary>The mauve of disabled buttons that have their own sprite, for tinting the others.</summary>
    private static readonly Rgba Off = new(0.8f, 0.74f, 0.85f);

    private static readonly Rgba FaintOutline = new(0.6f, 0.53f, 0.63f);

    /// <summary>Creates the template named after its class, below a node; the caller sets it up in the same frame.</summary>
    public static T Create<T>(Node parent)
        where T : Component => Menu_PopupWindowBase.CreatePrefab(parent, typeof(T).Name).Get<T>();

    /// <summary>Moves a node below another, keeping its local transform, and sets the parent's layer for it and everything below.</summary>
    public static void SetParentAndLayer(Node node, Node parent)
    {
        node.SetParent(parent);
        if (node.Layer != parent.Layer)
        {
            node.SetLayerBelow(parent.Layer);
        }
    }

    /// <summary>Greys out a button and its texts, and stops taps on its picture.</summary>
    public static void SetBtnEnable(Node button, bool enable)
    {
        if (button.FindBelow<Picture>() is { } picture)
        {
            SetGrey(picture, !enable);
            picture.TakesTaps = enable;
        }

        foreach (var label in button.AllBelow<Label>())
        {
            label.Shade = enable ? Rgba.White : Off;
        }
    }

    /// <summary>Buttons have a sprite for this. Others also lose their colour: a darker yellow would look like another one.</summary>
    public static void SetGrey(Picture picture, bool grey)
    {
        if (picture.Node.Find<PressedLook>() is { Off: not null } look)
        {
            look.SetOff(grey);
            SetFaint(picture.Node, grey);
            return;
        }

        picture.Tint = grey ? Off : Rgba.White;
        picture.Grey = grey ? 1 : 0;
    }

    /// <summary>Makes what is on a disabled button faint, because not everybody sees that the button has lost its colour.</summary>
    public static void SetFaint(Node button, bool isOff)
    {
        const float opacity = 0.55f;
        foreach (var child in button.Children)
        {
            if (child.Find<Label>() is { Outline: > 0 } label)
            {
                // Letters that let the light through would show where their outlines overlap.
                label.OutlineTint = isOff ? FaintOutline : Style.TextOutline;
            }
            else if (isOff)
            {
                child.GetOrAdd<Group>().Opacity = opacity;
            }
            else if (child.Find<Group>() is { Opacity: opacity } group)
            {
                group.Opacity = 1;
            }
        }
    }

    /// <summary>Disabled elements are shown at half brightness.</summary>
    public static Rgba OnOffTint(bool on) => on ? Rgba.White : new Rgba(0.5f, 0.5f, 0.5f);
}
