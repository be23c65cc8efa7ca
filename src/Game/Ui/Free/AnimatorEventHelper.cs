using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Lets an animation control animators below its node: its calls test a parameter of its own animator and set or copy one of a child's. The
/// parts of a command are separated by colons.
/// </summary>
public sealed class AnimatorEventHelper : Component
{
    private enum CHECK_COMMAND
    {
        CHK_PARAM_TYPE = 0,
        CHK_PARAM_NAME = 1,
        CHK_COMPARE = 2,
        CHECK_VALUE = 3,
        DIST_NODE = 4,
        SET_PARAM_TYPE = 5,
        SET_PARAM_NAME = 6,
        SET_PARAM_VALUE = 7,
        NUM = 8,
    }

    private enum COPY_COMMAND
    {
        GET_PARAM_NAME = 0,
        DIST_NODE = 1,
        SET_PARAM_NAME = 2,
        NUM = 3,
    }

    private Animator Own => Node.Get<Animator>();

    /// <summary>For animations that need a call without an effect.</summary>
    public void noFunc()
    {
    }

    /// <summary>Such as "int:state:>=:2:Effect/Star:bool:play:true".</summary>
    public void CommandCheckSet(string command)
    {
        if (Split(command, (int)CHECK_COMMAND.NUM) is not { } parts || Child(parts[(int)CHECK_COMMAND.DIST_NODE]) is not { } child)
        {
            return;
        }

        string Part(CHECK_COMMAND place) => parts[(int)place];
        var kind = Part(CHECK_COMMAND.CHK_PARAM_TYPE);
        if (TryRead(kind, Part(CHECK_COMMAND.CHECK_VALUE), out var wanted)
            && Holds(kind, Own.GetFloat(Part(CHECK_COMMAND.CHK_PARAM_NAME)), Part(CHECK_COMMAND.CHK_COMPARE), wanted)
            && TryRead(Part(CHECK_COMMAND.SET_PARAM_TYPE), Part(CHECK_COMMAND.SET_PARAM_VALUE), out var value))
        {
            child.SetFloat(Part(CHECK_COMMAND.SET_PARAM_NAME), value);
        }
    }

    /// <summary>Such as "state:Effect/Star:level".</summary>
    public void CommandCopyValue(string command)
    {
        if (Split(command, (int)COPY_COMMAND.NUM) is { } parts && Child(parts[(int)COPY_COMMAND.DIST_NODE]) is { } child
            && Own.File!.Find(parts[(int)COPY_COMMAND.GET_PARAM_NAME]) is { Kind: not AnimatorParameterKind.Trigger } parameter)
        {
            child.SetFloat(parts[(int)COPY_COMMAND.SET_PARAM_NAME], Own.GetFloat(parameter.Name));
        }
    }

    /// <summary>Copies all parameters that exist with the same name and type in a child's animator.</summary>
    public void SimpleCopyValue(string path)
    {
        if (Child(path) is not { } child)
        {
            return;
        }

        foreach (var parameter in Own.File!.Parameters.Where(p => p.Kind != AnimatorParameterKind.Trigger))
        {
            if (child.File!.Parameters.Any(p => p.Name == parameter.Name && p.Kind == parameter.Kind))
            {
                child.SetFloat(parameter.Name, Own.GetFloat(parameter.Name));
            }
        }
    }

    private static bool Holds(string kind, float own, string compare, float wanted) => compare switch
    {
        "==" => own == wanted,
        "!=" => own != wanted,
        ">=" => kind != "bool" && own >= wanted,
        "<=" => kind != "bool" && own <= wanted,
        ">" => kind != "bool" && own > wanted,
        "<" => kind != "bool" && own < wanted,
        _ => false,
    };

    private static bool TryRead(string kind, string text, out float value)
    {
        value = 0;
        switch (kind)
        {
            case "float":
                return float.TryParse(text, CultureInfo.InvariantCulture, out value);
            case "int" when int.TryParse(text, CultureInfo.InvariantCulture, out var number):
                value = number;
                return true;
            case "bool" when bool.TryParse(text, out var flag):
                value = flag ? 1 : 0;
                return true;
            default:
                return false;
        }
    }

    private string[]? Split(string command, int count)
    {
        var parts = command.Split(':');
        if (parts.Length == count)
        {
            return parts;
        }

        Log.Error($"{Node}: the command {command} has {parts.Length} parts instead of {count}.");
        return null;
    }

    private Animator? Child(string path)
    {
        var child = Node.Find(path)?.Find<Animator>();
        if (child is null)
        {
            Log.Error($"{Node} has no animator at {path}.");
        }

        return child;
    }
}
