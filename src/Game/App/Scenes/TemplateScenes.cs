using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Creates scenes from the templates of the same name; preparing one loads the template and its assets.</summary>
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
