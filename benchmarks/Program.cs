using Quillmoor.Benchmarks;
using Quillmoor.Engine;

Log.Written += (level, text) => Console.Error.WriteLine($"{level}: {text}");
DrawBenchmark.Run(args.FirstOrDefault());
