namespace Quillmoor.Game;

/// <content>What the battle is at, from the opening to the way home. It moves with the ticks of the lockstep.</content>
public sealed partial class Scene_Battle
{
    public enum eState
    {
        INIT = 0,
        INTRO = 1,
        INTRO_END = 2,
        START = 3,
        MAIN = 4,
        RESULT_DELAY = 5,
        RESULT_DEMO = 6,
        RESULT_DEMO2 = 7,
        RESULT = 8,
        RESULT_WAIT = 9,
        MESSAGE = 10,
        CHANCE_WINDOW = 11,
        REWARD_WINDOW = 12,
        FOLLOW_WINDOW = 13,
        CHANCE_WAIT = 14,
        CBT_WINDOW_OPEN = 15,
        CBT_WINDOW_CLOSE = 16,
        UNIT_DEBUG_INIT = 17,
        UNIT_DEBUG = 18,
        TUTORIAL_RETRY = 19,
        REWARD_WINDOW_WATCH = 20,
        END = 21,
    }

    public eState m_State { get; private set; }

    private void ExecState()
    {
        switch (m_State)
        {
            case eState.INIT:
                Context.BattleStart();
                m_State = eState.MAIN;
                break;
            case eState.MAIN when Context.EndOfTheMatch:
                m_State = eState.RESULT_DELAY;
                break;
        }
    }
}
