namespace Quillmoor.Records;

public sealed class M_STAGE_LIST() : MasterList<M_STAGE>("M_STAGE")
{
    public static M_STAGE_LIST Instance { get; } = new();

    public M_STAGE? FindID(int stageID) => GetList().Find(stage => stage.m_StageID == stageID);
}
