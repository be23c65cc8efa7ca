/*
 * Builds each named template once in a temporary world and gathers what is wrong with it. Run
 * starts a thread that takes the library's own errors, creates the template below an inactive
 * node, checks its animators and compares them with the UsesAnimationAttribute declarations found
 * by reflection. Declarations that name a template are tested from its top node, those without a
 * name from each component that carries them. The errors collect in one list, which Run reads
 * after the thread has ended.
 */
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// Checks templates and their animators before the game runs: finds every name that doesn't exist and every animation that lacks what code
/// expects (<see cref="UsesAnimationAttribute"/>). Creates nodes in a separate world without running their hooks.
/// </summary>
public sealed class TemplateCheck(TemplateLibrary library)
{
    /// <summary>
    /// Filled by the checking thread and by Run after Join, never by both at once, so it needs no
    /// lock.
    /// </summary>
    private readonly List<ContentError> _errors = [];
    /// <summary>
    /// Files whose own errors are already listed, so that animators sharing a file report them
    /// once.
    /// </summary>
    private readonly HashSet<AnimatorFile> _files = [];

    public IReadOnlyList<ContentError> Run(IEnumerable<string> templates)
    {
        // The names are needed on the other thread and again after it, so the sequence is read
        // just once, here.
        var names = templates.ToArray();
        // Without inheritance, a declaration is listed for the class that carries it and not again
        // for its subclasses. A template without declarations gives an empty group.
        var expected = TemplateTypes.Assemblies.SelectMany(a => a.GetTypes())
            .SelectMany(type => type.GetCustomAttributes<UsesAnimationAttribute>(inherit: false).Select(uses => (Type: type, Uses: uses)))
            .ToLookup(e => e.Uses.Template);

        // Worlds belong to threads, so another thread keeps the caller's world unchanged.
        var thread = new Thread(() =>
        {
            _ = new World();
            var hidden = new Node("") { Active = false };
            foreach (var name in names)
            {
                _errors.AddRange(library.Check(name));
                // Pieces aren't created on their own; their errors from Check are already added.
                if (library.IsPiece(name) || library.Get(name)?.Create(hidden) is not { } node)
                {
                    continue;
                }

                CheckAnimators(node);
                foreach (var (type, uses) in expected[name])
                {
                    Compare(name, node, type, uses);
                }

                foreach (var component in node.AllBelow<Component>().ToArray())
                {
                    var type = component.GetType();
                    foreach (var uses in type.GetCustomAttributes<UsesAnimationAttribute>().Where(u => u.Template.Length == 0))
                    {
                        // The path starts at the component's own node, not at the top of the
                        // template.
                        Compare(name, component.Node, type, uses);
                    }
                }

                node.Destroy();
            }
        });
        thread.Start();
        thread.Join();

        // Any declared template that the caller didn't pass counts as missing, so the caller must
        // pass the full list. Each gets one error, naming the first type that uses it.
        _errors.AddRange(expected.Where(e => e.Key.Length > 0).ExceptBy(names, e => e.Key)
            .Select(e => new ContentError(e.Key, 0, $"There is no such template; {e.First().Type.Name} uses its animation.")));
        return _errors.Distinct().ToArray();
    }

    private void CheckAnimators(Node node)
    {
        foreach (var animator in node.AllBelow<Animator>().Where(a => a.File is not null).ToArray())
        {
            if (_files.Add(animator.File!))
            {
                _errors.AddRange(animator.File!.Errors.Concat(animator.File.MissingAssets()));
            }

            // Runs for every animator, even if its file was seen before, because the result
            // depends on the animator and not just on the file.
            _errors.AddRange(AnimationContract.Missing(animator));
        }
    }

    private void Compare(string template, Node node, Type type, UsesAnimationAttribute uses)
    {
        // Fails if the node, an animator below it or the animator's file is missing; all three
        // give the same error.
        if (node.Find(uses.At)?.FindBelow<Animator>()?.File is { } file)
        {
            _errors.AddRange(AnimationContract.Broken(file, uses)
                .Select(problem => new ContentError(template, 0, $"The animator {file.Name} {problem}; {type.Name} relies on it.")));
        }
        else
        {
            _errors.Add(new ContentError(template, 0, $"There is no animator at {node}/{uses.At}; {type.Name} relies on it."));
        }
    }
}
