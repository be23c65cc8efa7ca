using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>
/// Much of the game's state is in static members, which all tests in a process share. Before each test they are reset to their values at
/// the start of the process, so that tests don't affect each other.
/// </summary>
internal static class StaticState
{
    private static readonly JObject Tables = TableFiles.Read(Folders.FindUp("content")).Tables;
    private static readonly (FieldInfo Field, object Value)[] Fields = [.. MutableFields().Select(field => (field, field.GetValue(null)))];

    [ModuleInitializer]
    internal static void ResetBeforeEachTest()
    {
        AssetReader.KeepsAll = true;

        // A test without a home folder must not use the player's, nor that of tests in another process.
        var home = Directory.CreateTempSubdirectory("quillmoor-");
        AppDomain.CurrentDomain.ProcessExit += (_, _) => home.Delete(recursive: true);
        Folders.Home = home.FullName;
        SideBySide.BeforeTest = Reset;
    }

    private static void Reset()
    {
        foreach (var (field, value) in Fields)
        {
            field.SetValue(null, HasDefaultConstructor(value) ? Activator.CreateInstance(value.GetType()) : value);
        }

        MasterTables.Load(Tables);
    }

    /// <summary>Objects and lists may have been changed in place.</summary>
    private static bool HasDefaultConstructor(object value) => value is not (null or ValueType) && value.GetType().GetConstructor([]) is not null;

    private static IEnumerable<FieldInfo> MutableFields() =>
        from assembly in new[] { typeof(AppManager), typeof(AppGlobalParam), typeof(RecordContext), typeof(Web) }.Select(type => type.Assembly)
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where !field.IsLiteral && !field.IsInitOnly && !IsKeptByEngine(field)
        select field;

    /// <summary>Objects that the engine creates once, such as its hidden window, are shared by all tests.</summary>
    private static bool IsKeptByEngine(FieldInfo field) =>
        field.DeclaringType.Assembly == typeof(Web).Assembly
        && field.DeclaringType != typeof(Devices)
        && !field.IsDefined(typeof(CompilerGeneratedAttribute));
}
