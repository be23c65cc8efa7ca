using Quillmoor.Records;

namespace Quillmoor.ContentBuilder.Tests;

[Collection("Master tables")]
public class BalanceTests
{
    [Fact]
    public void No_card_is_far_too_strong_or_weak_for_its_cost()
    {
        var list = new StringWriter();
        Assert.True(BalanceTable.Print(TableFiles.Read(ProjectFolder.Content), list), list.ToString());
    }
}
