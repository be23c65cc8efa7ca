using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// The speeches of a story battle: who says what, and when. The battle pauses during a speech, and units with last words only die after
/// them.
/// </summary>
public sealed class StorySpeech
{
    /// <summary>Seconds until the opening's effects are over.</summary>
    private const float FirstWords = 3;

    private readonly BattleContext _context;
    private readonly Serif[] _lines;

    /// <param name="lines">Shared by all battles of the episode, so the state left by the last battle is reset.</param>
    public StorySpeech(BattleContext context, Serif[] lines)
    {
        (_context, _lines) = (context, lines);
        foreach (var line in lines)
        {
            line.m_ExecFlg = false;
            line.m_StringCounter = 0;
            if (line.TYPE == SERIF_EXEC_TYPE.TARGET_DEAD && FindTarget(line) is { } target)
            {
                target.m_DeathSerif = true;
            }
            else if (line.TYPE == SERIF_EXEC_TYPE.BOSS_DEAD)
            {
                foreach (var boss in Bosses)
                {
                    boss.m_DeathSerif = true;
                }
            }
        }
    }

    /// <summary>The current line; null while nobody speaks.</summary>
    public Serif? Line { get; private set; }

    public Battle_StageUnit? Speaker { get; private set; }

    public string? Page => Line?.STRING[Line.m_StringCounter];

    private List<Battle_StageUnit> Bosses => [.. _context.BackTeam.GetBattleUnitList().ToArray().Where(unit => unit.IsBoss)];

    /// <summary>Looks for a line that is due.</summary>
    public bool Listen()
    {
        Battle_StageUnit? speaker = null;
        foreach (var line in _lines.Where(line => !line.m_ExecFlg && CheckSerifExec(line)))
        {
            if (line.STRING.Length == 0)
            {
                Finish(line);
            }
            else
            {
                // Of several lines the last one comes first; the others wait for their turn.
                speaker = FindSpeaker(line) ?? speaker ?? First(line.SIDE);
                Line = speaker is null ? Line : line;
            }
        }

        Speaker = speaker;
        return Line is not null;
    }

    /// <summary>Called when the page has been read; false if it was the line's last.</summary>
    public bool TurnPage()
    {
        if (Line is null)
        {
            return false;
        }

        Line.m_StringCounter++;
        if (Line.m_StringCounter < Line.STRING.Length)
        {
            return true;
        }

        Finish(Line);
        (Line, Speaker) = (null, null);
        return false;
    }

    private void Finish(Serif line)
    {
        line.m_ExecFlg = true;
        if (line.TYPE == SERIF_EXEC_TYPE.TARGET_DEAD && FindDyingTarget(line) is { } target)
        {
            ContinueDeath(target);
        }
        else if (line.TYPE == SERIF_EXEC_TYPE.BOSS_DEAD)
        {
            Bosses.ForEach(ContinueDeath);
        }

        // When all last words have been said, the other bosses needn't wait for any.
        foreach (var boss in Bosses.Where(boss => boss.m_DeathSerif && !HasLastWords(boss)))
        {
            ContinueDeath(boss);
            boss.m_DeathSerif = false;
        }

        if (line.EXEC == "DEATH")
        {
            foreach (var unit in _context.TeamOf(line.TARGET_SIDE).GetBattleUnitList())
            {
                if (IsTarget(line, unit))
                {
                    unit.SetDeathPronouncement(line.COUNT);
                }
            }
        }
    }

    private static void ContinueDeath(Battle_StageUnit unit)
    {
        if (unit.m_State == Battle_StageUnit.eState.DEATH_ANIM_SERIF)
        {
            unit.m_DeathSerif = false;
            unit.m_State = Battle_StageUnit.eState.DEATH_ANIM_INIT;
        }
    }

    /// <summary>Whether the line is due. Two kinds aren't spoken; their actions run here.</summary>
    private bool CheckSerifExec(Serif line)
    {
        var seconds = _context.SyncGetTimer();
        switch (line.TYPE)
        {
            case SERIF_EXEC_TYPE.START:
                return seconds >= FirstWords;
            case SERIF_EXEC_TYPE.TIME:
                return seconds >= line.TIME;
            case SERIF_EXEC_TYPE.LABEL_END:
                return IsSaid(line.TARGET_LABEL);
            case SERIF_EXEC_TYPE.TARGET_HP:
                return FindTarget(line) is { } wounded && line.PER > (float)wounded.m_HpNow / wounded.m_HpMax;
            case SERIF_EXEC_TYPE.TARGET_DEAD:
                return FindDyingTarget(line) is not null;
            case SERIF_EXEC_TYPE.BOSS_ESCAPE:
                return FindTarget(line)?.m_State == Battle_StageUnit.eState.ESCAPE;
            case SERIF_EXEC_TYPE.GIMMICK_START:
                return seconds > FirstWords && _context.GimmickList.Exists(gimmick => gimmick.IsFirstExec);
            case SERIF_EXEC_TYPE.BOSS_DEAD:
                return FindDyingBoss() is not null && IsFree(line);
            case SERIF_EXEC_TYPE.BOSS_COUNT:
                return Bosses.Count == line.COUNT;
            case SERIF_EXEC_TYPE.DEATH_TIME:
                return Any(eFieldSide.FRONT, unit => unit.m_DeathPronouncementTime > 0 && (int)unit.m_DeathPronouncementTime == line.TIME);
            case SERIF_EXEC_TYPE.TARGET_FIELD_UNIT:
                return Any(line.TARGET_SIDE, unit => IdOf(unit) == line.TargetUnitID
                    && unit.m_State is Battle_StageUnit.eState.MOVE or Battle_StageUnit.eState.ATTACK);
            case SERIF_EXEC_TYPE.TIME_COUNT:
                line.m_ExecFlg = seconds >= line.TIME;
                return false;
            case SERIF_EXEC_TYPE.PUT_UNIT when IsFree(line):
                _context.BackTeam.m_PlayerList[0].AIStoryPutRequest(line.TargetUnitID, new Vec2(line.X, line.Y));
                line.m_ExecFlg = true;
                return false;
            default:
                return false;
        }
    }

    private bool IsSaid(string label) => Array.Exists(_lines, line => line.LABEL == label && line.m_ExecFlg);

    /// <summary>Whether the line doesn't wait for another one, or that one has been spoken.</summary>
    private bool IsFree(Serif line) => line.TARGET_LABEL.Length == 0 || IsSaid(line.TARGET_LABEL);

    private Battle_StageUnit? FindSpeaker(Serif line) => line.TYPE == SERIF_EXEC_TYPE.BOSS_DEAD && line.UniqNo == -1
        ? FindDyingBoss()
        : Last(line.SIDE, unit => unit.m_UniqNo == line.UniqNo || unit.m_Boss.No == line.BossNo || IdOf(unit) == line.UnitID);

    private Battle_StageUnit? FindDyingBoss() => Bosses.FindLast(boss => boss.m_State == Battle_StageUnit.eState.DEATH_ANIM_SERIF);

    private Battle_StageUnit? FindTarget(Serif line) => Last(line.TARGET_SIDE, unit => IsTarget(line, unit));

    /// <summary>Other units that match the line may have come since.</summary>
    private Battle_StageUnit? FindDyingTarget(Serif line) =>
        Last(line.TARGET_SIDE, unit => unit.m_State == Battle_StageUnit.eState.DEATH_ANIM_SERIF && IsTarget(line, unit));

    private bool HasLastWords(Battle_StageUnit boss) => Array.Exists(_lines, line => !line.m_ExecFlg
        && (line.TYPE == SERIF_EXEC_TYPE.BOSS_DEAD || (line.TYPE == SERIF_EXEC_TYPE.TARGET_DEAD && IsTarget(line, boss))));

    private static bool IsTarget(Serif line, Battle_StageUnit unit) =>
        unit.m_UniqNo == line.TargetUniqNo || unit.m_Boss.No == line.TargetBossNo || IdOf(unit) == line.TargetUnitID;

    private static int IdOf(Battle_StageUnit unit) => unit.m_CurrentUnitParam.m_UnitID;

    private bool Any(eFieldSide side, Predicate<Battle_StageUnit> condition) => Last(side, condition) is not null;

    private Battle_StageUnit? First(eFieldSide side) =>
        _context.TeamOf(side).GetBattleUnitList() is [var first, ..] ? first : null;

    private Battle_StageUnit? Last(eFieldSide side, Predicate<Battle_StageUnit> condition)
    {
        var units = _context.TeamOf(side).GetBattleUnitList();
        for (var i = units.Length - 1; i >= 0; i--)
        {
            if (condition(units[i]))
            {
                return units[i];
            }
        }

        return null;
    }
}
