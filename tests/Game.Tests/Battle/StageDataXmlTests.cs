using System.Numerics;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StageDataXmlTests : IDisposable
{
    private static readonly M_STAGE Stage = new() { m_StageID = 7, m_DataID = "stage_012" };

    private readonly GameWorld _game = new GameWorld().StartOpen();
    private readonly Node _root = new("BackGround") { Layer = 3 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Pictures_are_placed_below_the_root_as_the_document_says()
    {
        var reader = Read(
            """
            <Stages><BgData id="012">
              <Menu><Sprite name="small" file="stage/none"><color r="1" g="0.5" b="0" a="1" /></Sprite></Menu>
              <Battle>
                <Unknown />
                <Sprite name="ground" file="stage/none">
                  <position x="1" y="2" z="3" /><rotation x="0" y="0" z="90" /><scale x="2" y="2" z="1" />
                </Sprite>
              </Battle>
            </BgData></Stages>
            """);

        Assert.True(reader.MakeGameObject_Battle(_root) && reader.MakeGameObject_Menu(_root));

        var (ground, small) = (_root.Find("ground"), _root.Find("small"));
        Assert.Equal((new Vector3(1, 2, 3), 90, 3), (ground.LocalPosition, ground.LocalAngle, ground.Layer));
        Assert.Equal(new Vector3(2, 2, 1), ground.LocalScale);
        Assert.Equal(new Rgba(1, 0.5f, 0), small.Get<Picture>().Tint);
        Assert.Equal(2, _root.Children.Count);
    }

    [Fact]
    public void The_last_music_counts_and_only_true_means_looping()
    {
        var reader = Read(
            """
            <Stages>
              <BgData id="001"><Battle><BGM><Story file="wrong" loop="true" /></BGM></Battle></BgData>
              <BgData id="012">
                <Battle><BGM><Story file="first" loop="true" /></BGM></Battle>
                <Battle><BGM><Story file="second" loop="True" /></BGM><BGM><Other file="late" loop="true" /></BGM></Battle>
              </BgData>
            </Stages>
            """);

        var music = reader.GetStageBgm("Story");

        Assert.Equal(("second", "second", false), (music.m_Name, music.m_File, music.m_Loop));
        Assert.Null(reader.GetStageBgm("Other"));
    }

    [Theory]
    [InlineData("<Stages><BgData id='001' /></Stages>", "StageID:007(012) / Battle failed:There is no battlefield 012.")]
    [InlineData(
        "<Stages><BgData id='012'><Battle><Sprite name='a' file='b'><position x='1' y='?' z='0' /></Sprite></Battle></BgData></Stages>",
        "StageID:007(012) / Battle failed:The input string '?' was not in a correct format.")]
    public void A_fault_in_the_document_is_reported(string document, string error)
    {
        Assert.False(Read(document).MakeGameObject_Battle(_root));

        Assert.Equal([error], _game.TakeErrors());
    }

    [Fact]
    public void Obstacles_before_a_fault_in_the_document_stay()
    {
        var reader = Read(
            """
            <Stages><BgData id='012'><Battle>
              <ColliData><a x='1' y='2' w='2' h='2' /><b x='3' y='4' w='?' h='2' /><c x='5' y='6' w='2' h='2' /></ColliData>
            </Battle></BgData></Stages>
            """);

        Assert.Equal([new FieldBox(0, 1, 2, 3)], reader.GetLayout().Obstacles);
        Assert.Single(_game.TakeErrors());
    }

    [Fact]
    public void Without_a_readable_document_the_field_is_empty()
    {
        var reader = Read("<Stages>", isReadable: false);

        Assert.False(reader.MakeGameObject_Battle(_root));
        Assert.Empty(reader.GetLayout().Obstacles);
        Assert.Null(reader.GetStageBgm("Story"));
        Assert.StartsWith("StageLoad failed : Stage/stage=", Assert.Single(_game.TakeErrors()));
    }

    /// <summary>Stores the document where the game looks for its own, with the mark at its beginning that many editors write.</summary>
    private StageDataXml Read(string document, bool isReadable = true)
    {
        var text = Path.Combine(_game.Home, "stage.txt");
        File.WriteAllText(text, document, Encoding.UTF8);
        var folder = Directory.CreateDirectory(Path.Combine(_game.Home, "made")).FullName;
        var bundle = Path.Combine(folder, "stage.v00001.bin");
        Bundle.Write(bundle, [("stage.txt", text)]);
        File.WriteAllText(
            Path.Combine(folder, BundleCatalogue.FileName),
            $"revision,1\nstage,1,{Bundle.ChecksumOf(bundle)},{new FileInfo(bundle).Length}\n");
        AppManager.AssetBundleSystem.UseFolder(folder);
        var reader = new StageDataXml();
        Assert.Equal(isReadable, reader.Load(Stage));
        return reader;
    }
}
