using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Quillmoor.Battle.Tests")]
