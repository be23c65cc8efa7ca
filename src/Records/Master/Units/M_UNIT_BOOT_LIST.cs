namespace Quillmoor.Records;

/// <summary>The units shown on the title screen, which loads this table and drops it when it closes.</summary>
public sealed class M_UNIT_BOOT_LIST : MasterList<M_UNIT_BOOT>
{
    public M_UNIT_BOOT_LIST() : base("M_UNIT_BOOT") => IsOptional = true;
}
