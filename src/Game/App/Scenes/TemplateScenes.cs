using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A scene is the template of its name; making it ready reads the template with everything it shows.</summary>
public sealed class TemplateScenes(TemplateLibrary templates) : ISceneSource
{
    public bool Has(string name) => templates.Get(name) is not null;

    public void Prepare(string name, Action<float> progress)
    {
        if (!Has(name))
        {
            throw new FileNotFoundException($"There is no scene {name}.");
        }

        progress(1);
    }

    public void Create(string name, World world) => templates.Create(name);
}
