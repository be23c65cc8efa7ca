namespace Quillmoor.Engine;

/// <summary>Finds the active cameras of a world in drawing order.</summary>
internal static class CameraOrder
{
    /// <summary>Sorts by order, then by tree order.</summary>
    public static void Find(World world, List<Camera> cameras)
    {
        cameras.Clear();
        Add(world.ActiveScene.RootList, cameras);
        Add(world.Permanent.RootList, cameras);
        for (var i = 1; i < cameras.Count; i++)
        {
            for (var j = i; j > 0 && cameras[j - 1].Order > cameras[j].Order; j--)
            {
                (cameras[j - 1], cameras[j]) = (cameras[j], cameras[j - 1]);
            }
        }
    }

    /// <summary>The topmost camera that shows a node in the window.</summary>
    public static Camera? FindShowing(Node node)
    {
        var cameras = new List<Camera>();
        Find(node.World, cameras);
        return cameras.FindLast(camera => camera.Target is null && camera.Sees(node.Layer));
    }

    private static void Add(List<Node> nodes, List<Camera> cameras)
    {
        foreach (var node in nodes)
        {
            if (!node.Active)
            {
                continue;
            }

            foreach (var component in node.ComponentList)
            {
                if (component is Camera { Enabled: true } camera)
                {
                    cameras.Add(camera);
                }
            }

            Add(node.ChildList, cameras);
        }
    }
}
