namespace Quillmoor.Records;

/// <summary>One page of the crossover story. Page 0 is the chapter's entry in the list.</summary>
public sealed class M_SCENARIO_NX5 : M_STORY_SCENARIO
{
}
