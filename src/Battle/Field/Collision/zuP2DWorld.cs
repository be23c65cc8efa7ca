namespace Quillmoor.Battle;

/// <summary>Bodies that push each other apart, over the square from one bound to the other.</summary>
public sealed partial class zuP2DWorld(float min, float max)
{
    private readonly List<zuP2DObject> _objects = [];

    public float Min { get; } = min;

    public float Max { get; } = max;

    public zuP2DObject CreateObject(zuP2DObjectDefine definition)
    {
        var body = new zuP2DObject(definition.m_Pos);
        _objects.Add(body);
        return body;
    }

    public void DestroyBody(zuP2DObject body) => _objects.Remove(body);

    public void Update(float dt, int positionIterations) => Solve(positionIterations);

    partial void Solve(int positionIterations);
}
