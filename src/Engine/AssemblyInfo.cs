using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Quillmoor.Engine.Tests")]
[assembly: InternalsVisibleTo("Quillmoor.Benchmarks")]
