using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Reads the layout document of all battlefields: their images, obstacles and music.</summary>
public sealed class StageDataXml
{
    private const string Document = "Stage/stage";

    private XDocument? _xmlDoc;

    /// <summary>Only for log messages.</summary>
    private string _stageID;

    /// <summary>The battlefield's id in the document.</summary>
    private string _bgId;

    /// <summary>Shows the battlefield's thumbnail below a node.</summary>
    public static bool LoadMenu(Node rootObject, M_STAGE m_stage)
    {
        var reader = new StageDataXml();
        return reader.Load(m_stage) && reader.MakeGameObject_Menu(rootObject);
    }

    /// <summary>False if there is no readable document.</summary>
    public bool Load(M_STAGE m_stage)
    {
        _stageID = m_stage.m_StageID.ToString("D3", CultureInfo.InvariantCulture);
        _bgId = m_stage.GetLayoutID();
        _xmlDoc = null;
        try
        {
            _xmlDoc = XDocument.Parse(AppManager.Resource.LoadTextAsset(Document) ?? "");
        }
        catch (XmlException error)
        {
            Log.Error($"StageLoad failed : {Document}={error.Message}");
        }

        return _xmlDoc is not null;
    }

    public bool MakeGameObject_Battle(Node rootObject) =>
        Try("Battle", () => MakePictures(rootObject, "Battle", file =>
        {
            var sprite = AppManager.Resource.Global_Prefab(nameof(Stage_BattleSprite));
            sprite.Get<Stage_BattleSprite>().LoadSprite(file);
            return sprite;
        }));

    public bool MakeGameObject_Menu(Node rootObject) =>
        Try("Menu", () => MakePictures(rootObject, "Menu", file =>
        {
            var image = AppManager.Resource.Global_Prefab(nameof(Stage_MenuImage));
            image.Get<Stage_MenuImage>().LoadSprite(file);
            return image;
        }));

    /// <summary>The part that the battle itself needs; an empty field if the document has none.</summary>
    public StageLayout GetLayout()
    {
        var (routePoints, obstacles) = (new List<Vec2>(), new List<FieldBox>());
        Try("Battle", () => StageLayout.Read(FindStage(), routePoints, obstacles));
        return new StageLayout(routePoints, obstacles);
    }

    /// <param name="target">"Story", or "Other" for all other battles.</param>
    public StageBgm? GetStageBgm(string target)
    {
        StageBgm? music = null;
        Try("GetStageBgm", () =>
        {
            foreach (var battle in FindStage().Elements("Battle"))
            {
                if (battle.Element("BGM")?.Element(target) is { } choice)
                {
                    var file = Text(choice, "file");
                    music = new StageBgm { m_Name = file, m_File = file, m_Loop = choice.Attribute("loop")?.Value == "true" };
                }
            }
        });
        return music;
    }

    private static Node MakeResource(string file) =>
        AppManager.Resource.LoadGameObject(eCacheType.Temp, file) ?? throw new FormatException($"There is no {file}.");

    private static void Place(Node node, Node root, XElement element)
    {
        node.Name = Text(element, "name");
        Util.SetParentAndLayer(node, root);
        node.LocalPosition = Vector3.Zero;
        Adjust(node, element);
    }

    private static void Adjust(Node node, XElement element)
    {
        foreach (var change in element.Elements())
        {
            switch (change.Name.LocalName)
            {
                case "position":
                    node.LocalPosition = Vector(change);
                    break;
                case "rotation":
                    node.LocalAngles = Vector(change);
                    break;
                case "scale":
                    node.LocalScale = Vector(change);
                    break;
                case "color":
                    var picture = node.Find<Picture>() ?? throw new FormatException($"{node} has no picture to colour.");
                    picture.Tint = new Rgba(Number(change, "r"), Number(change, "g"), Number(change, "b"), Number(change, "a"));
                    break;
            }
        }
    }

    private static Vector3 Vector(XElement element) => new(Number(element, "x"), Number(element, "y"), Number(element, "z"));

    private static float Number(XElement element, string name) => float.Parse(Text(element, name), CultureInfo.InvariantCulture);

    private static string Text(XElement element, string name) =>
        element.Attribute(name)?.Value ?? throw new FormatException($"{element} has no {name}.");

    private void MakePictures(Node root, string use, Func<string, Node> makeSprite)
    {
        foreach (var element in FindStage().Elements(use).Elements())
        {
            switch (element.Name.LocalName)
            {
                case "Sprite":
                    Place(makeSprite(Text(element, "file")), root, element);
                    break;
                case "Resource":
                    var thing = MakeResource(Text(element, "file"));
                    Place(thing, root, element);
                    if (thing.FindBelow<Particles>() is { } particles)
                    {
                        particles.Play();
                    }

                    break;
            }
        }
    }

    private XElement FindStage() =>
        _xmlDoc!.Descendants("BgData").FirstOrDefault(stage => Text(stage, "id") == _bgId)
        ?? throw new FormatException($"There is no battlefield {_bgId}.");

    /// <summary>
    /// An error in the document only affects the part it describes, not the battle. Everything created before the error is kept.
    /// </summary>
    private bool Try(string what, Action read)
    {
        if (_xmlDoc is null)
        {
            return false;
        }

        try
        {
            read();
            return true;
        }
        catch (FormatException error)
        {
            Log.Error($"StageID:{_stageID}({_bgId}) / {what} failed:{error.Message}");
            return false;
        }
    }
}
