namespace Quillmoor.Records;

/// <summary>The units of the title screen, which asks for them itself and drops them when it goes.</summary>
public sealed class M_UNIT_BOOT_LIST() : MasterList<M_UNIT_BOOT>("M_UNIT_BOOT");
