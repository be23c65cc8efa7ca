namespace Quillmoor.Game;

/// <summary>Step order within a frame: pointer and frame time before requests, those before scenes, scenes before their windows.</summary>
public static class StepOrders
{
    public const int Manager = -100;
    public const int ServerQueue = -90;
    public const int RoutineRunner = -80;
    public const int Scene = -50;
}
