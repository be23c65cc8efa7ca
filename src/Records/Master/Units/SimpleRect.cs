namespace Quillmoor.Records;

public struct SimpleRect(float x, float y, float w, float h)
{
    public float x = x;
    public float y = y;
    public float w = w;
    public float h = h;
}
