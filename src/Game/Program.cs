namespace Quillmoor.Game;

public static class Program
{
    public static void Quit()
    {
    }

    public static int Main() => 0;
}
