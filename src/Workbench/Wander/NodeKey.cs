/*
 * Converts between a node and a textual path that a later run can look up again. Both directions
 * number siblings of the same name in their order among the children, so Of and Find must agree on
 * that order and on the signs "/" and "#".
 */
using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Identifies nodes across runs by their path, with numbers for siblings of the same name.</summary>
internal static class NodeKey
{
    public static string Of(Node node)
    {
        var siblings = node.Parent?.Children ?? ShownNodes.Roots(node.World);
        // Only earlier siblings of the same name count: the first "Item" stays "Item", the third
        // becomes "Item#2".
        var number = siblings.TakeWhile(other => other != node).Count(other => other.Name == node.Name);
        var own = number == 0 ? node.Name : $"{node.Name}#{number}";
        return node.Parent is null ? own : $"{Of(node.Parent)}/{own}";
    }

    public static Node? Find(World world, string key)
    {
        var (siblings, node) = (ShownNodes.Roots(world), (Node?)null);
        foreach (var part in key.Split('/'))
        {
            var (name, number) = part.Split('#') is [var own, var count] ? (own, int.Parse(count, CultureInfo.InvariantCulture)) : (part, 0);
            node = siblings.Where(child => child.Name == name).ElementAtOrDefault(number);
            if (node is null)
            {
                return null;
            }

            siblings = node.Children;
        }

        return node;
    }
}
