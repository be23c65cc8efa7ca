using Quillmoor.Benchmarks;
using Quillmoor.Engine;

Log.Written += (level, text) => Console.Error.WriteLine($"{level}: {text}");
switch (args.FirstOrDefault())
{
    case "balance":
        BalanceBenchmark.Run(args[1..]);
        break;
    case "battle":
        BattleBenchmark.Run();
        break;
    case "content":
        ContentBenchmark.Run();
        break;
    case "film":
        FilmBenchmark.Run();
        break;
    case "friends":
        FriendBenchmark.Run();
        break;
    case "home":
        HomeBenchmark.Run();
        break;
    case "lists":
        ListBenchmark.Run();
        break;
    case "month":
        await MonthOfPlay.Run(args.ElementAtOrDefault(1));
        break;
    case "ranking":
        RankingWindowBenchmark.Run();
        await RankingBenchmark.Run();
        break;
    case "relay":
        await RelayBenchmark.Run(args.ElementAtOrDefault(1));
        break;
    case "scene":
        SceneBenchmark.Run();
        break;
    case "server":
        await ServerBenchmark.Run();
        break;
    case "text":
        TextBenchmark.Run();
        break;
    case "together":
        TogetherBenchmark.Run(args.ElementAtOrDefault(1));
        break;
    case var picture:
        DrawBenchmark.Run(picture);
        break;
}
