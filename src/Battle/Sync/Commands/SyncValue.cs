using MessagePack;

namespace Quillmoor.Battle;

public enum eSyncValue
{
    EMPTY = 0,
    TEXT = 1,
    INT = 2,
    FLOAT = 3,
    BOOL = 4,
    VECTOR2 = 5,
    VECTOR3 = 6
}

/// <summary>One argument of a command. The kinds are a fixed list, so that received data can't choose a type.</summary>
[MessagePackObject(true)]
public struct SyncValue
{
    public eSyncValue m_Kind;
    public string? m_Text;
    public int m_Int;
    public float m_X;
    public float m_Y;
    public float m_Z;

    public static implicit operator SyncValue(string? text) =>
        text == null ? default : new SyncValue { m_Kind = eSyncValue.TEXT, m_Text = text };

    public static implicit operator SyncValue(int value) => new() { m_Kind = eSyncValue.INT, m_Int = value };

    public static implicit operator SyncValue(TapType type) => (int)type;

    public static implicit operator SyncValue(float value) => new() { m_Kind = eSyncValue.FLOAT, m_X = value };

    public static implicit operator SyncValue(bool value) => new() { m_Kind = eSyncValue.BOOL, m_Int = value ? 1 : 0 };

    /// <summary>A position on the field, as a 3D vector with depth 0.</summary>
    public static implicit operator SyncValue(Vec2 pos) => new() { m_Kind = eSyncValue.VECTOR3, m_X = pos.X, m_Y = pos.Y };

    public static SyncValue Vector2(Vec2 pos) => new() { m_Kind = eSyncValue.VECTOR2, m_X = pos.X, m_Y = pos.Y };
}
