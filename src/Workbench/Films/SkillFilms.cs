using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Films every tap skill in a real battle, for the units' windows. Films that still show their unit as it is are kept.</summary>
public static class SkillFilms
{
    private const int Side = 360;
    private const int Quality = 62;
    private const int PicturesPerSecond = 15;
    private const float HalfHeight = 2.3f;
    private const int PicturesBeforeTap = 6;
    private const int Seconds = 3;

    /// <summary>Until all units have found an opponent.</summary>
    private const float Warmup = 1.6f;

    private const int LastingHitPoints = 30000;

    private static readonly Vec2 Place = new(0, -0.7f);

    /// <summary>Wounded, so that healers have something to do.</summary>
    private static readonly (int Unit, Vec2 Place)[] Friends = [(10, new Vec2(-0.9f, -0.5f)), (37, new Vec2(0.9f, -0.5f))];

    private static readonly (int Unit, Vec2 Place)[] Opponents =
        [(21, new Vec2(0, 0.5f)), (25, new Vec2(-0.8f, 0.6f)), (45, new Vec2(0.8f, 0.6f)), (20, new Vec2(0.2f, 1.2f))];

    /// <param name="only">Unit IDs; if empty, all units with a tap skill.</param>
    public static void Make(string folder, int[] only)
    {
        Directory.CreateDirectory(folder);
        using var game = new OfflineGame();
        game.Start(eLanguage.EN);
        var units = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values
            .Where(unit => only.Length > 0 ? only.Contains(unit.m_UnitID) : IsFilmed(unit) && !IsUpToDate(FileOf(folder, unit), unit))
            .OrderBy(unit => unit.m_UnitID)
            .ToArray();
        foreach (var (done, unit) in units.Index())
        {
            // Uses a temporary file, because half a film would be mistaken for a complete one.
            var film = FileOf(folder, unit);
            File.WriteAllBytes(film + ".new", Record(game, unit.m_UnitID));
            File.Move(film + ".new", film, overwrite: true);
            File.WriteAllText(NoteOn(film), TraceOf(unit));
            Console.WriteLine($"[{done + 1}/{units.Length}] Film of {unit.m_Name_EN}");
        }
    }

    private static bool IsFilmed(M_UNIT_PARAM unit) =>
        unit.m_TapSkillType != TapSkillType.TAP_SKILL_NONE && unit.m_DisposeType != DisposeType.PROGRAM;

    private static bool IsUpToDate(string film, M_UNIT_PARAM unit) =>
        File.Exists(film) && File.Exists(NoteOn(film)) && File.ReadAllText(NoteOn(film)) == TraceOf(unit);

    /// <summary>Changes with the unit's pictures and its skill.</summary>
    private static string TraceOf(M_UNIT_PARAM unit)
    {
        using var trace = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
        foreach (var value in typeof(M_UNIT_PARAM).GetFields().Where(field => field.Name.StartsWith("m_TapSkill", StringComparison.Ordinal)))
        {
            trace.AppendData(Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{value.Name}={value.GetValue(unit)};")));
        }

        foreach (var picture in Directory.GetFiles(Path.Combine(Folders.Packaged, "unit_high"), Name(unit) + "*").Order(StringComparer.Ordinal))
        {
            trace.AppendData(File.ReadAllBytes(picture));
        }

        return Convert.ToHexString(trace.GetHashAndReset());
    }

    private static string NoteOn(string film) => Path.ChangeExtension(film, "made");

    private static string FileOf(string folder, M_UNIT_PARAM unit) => Path.Combine(folder, Name(unit) + "skill.mp4");

    private static string Name(M_UNIT_PARAM unit) => string.Create(CultureInfo.InvariantCulture, $"unit_{unit.m_UnitID:D6}_");

    private static byte[] Record(OfflineGame game, int unit)
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("level=0"));
        game.Open(nameof(AppManager.eScene.Battle));
        var scene = Scene_Battle.Instance;
        game.Until(() => scene.m_State >= Scene_Battle.eState.MAIN, "the battle to begin");
        var (own, other) = (scene.Context.Players[0], scene.Context.Players[1]);
        var hero = Add(own, unit, Place);
        foreach (var (friend, place) in Friends)
        {
            var wounded = Add(own, friend, place);
            wounded.m_HpNow /= 3;
            wounded.m_TapCount = 1;
        }

        foreach (var (opponent, place) in Opponents)
        {
            Add(other, opponent, place);
        }

        Run(game, Warmup);
        var screen = Look(game, scene);
        var pictures = new List<byte[]>();
        for (var picture = 0; picture < PicturesPerSecond * Seconds; picture++)
        {
            if (picture == PicturesBeforeTap)
            {
                hero.TapExec();
            }

            Run(game, 1f / PicturesPerSecond);
            Follow(scene, hero);
            Snapshot.Take(game.World, 8, 8);
            pictures.Add(PictureFile.EncodeJpeg(Snapshot.Read(screen), Quality));
        }

        return FilmWriter.Write(Side, Side, PicturesPerSecond, pictures);
    }

    /// <summary>Moves the field's cameras close to the unit, and hides everything else.</summary>
    private static RenderTarget Look(OfflineGame game, Scene_Battle scene)
    {
        var screen = new RenderTarget(Side, Side);
        foreach (var camera in game.World.FindAll<Camera>())
        {
            camera.Enabled = camera == scene.m_StageCamera || camera == scene.m_UnitCamera;
            camera.HalfHeight = HalfHeight;
            camera.Target = screen;
            camera.Node.LocalPosition = default;
        }

        return screen;
    }

    /// <summary>Keeps the camera on the unit, because some skills move it far away.</summary>
    private static void Follow(Scene_Battle scene, Battle_StageUnit hero)
    {
        const float partOfWay = 0.15f;
        const float ahead = 0.8f;
        var place = scene.ToView(hero.m_Pos) + new Vector2(0, ahead);
        foreach (var camera in new[] { scene.m_StageCamera, scene.m_UnitCamera })
        {
            var now = camera.Node.LocalPosition;
            camera.Node.LocalPosition = now + ((new Vector3(place, now.Z) - now) * partOfWay);
        }
    }

    private static Battle_StageUnit Add(Battle_Player player, int unit, Vec2 place)
    {
        Scene_Battle.Instance.PreloadUnit(unit);
        var card = new UNIT_INFO();
        card.SetDataParam(new T_UNIT_DATA { m_UnitID = unit, m_ClassID = M_UNIT_PARAM_DICT.Instance.Get(unit).m_ClassID });
        card.BattleCalcSetup(0);
        card.ParamCalc.m_HPMaster = LastingHitPoints;
        return player.CmdAddStageUnit(card, place);
    }

    private static void Run(OfflineGame game, float seconds) => game.Frames((int)Math.Round(seconds / OfflineGame.FrameTime));
}
