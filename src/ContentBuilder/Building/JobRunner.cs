using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Quillmoor.ContentBuilder;

/// <summary>Runs the jobs whose recipes changed, side by side, and removes what no job makes any more.</summary>
public sealed class JobRunner(BuildFolder folder, Action<string> report)
{
    /// <summary>Names and messages of the jobs that failed; the others are done all the same.</summary>
    public IReadOnlyList<string> Run(IReadOnlyList<ContentJob> jobs)
    {
        var old = ReadRecord();
        var stale = jobs.Where(j => !IsFresh(j, old)).ToArray();
        RemoveForgotten(jobs, old);

        var failures = new ConcurrentDictionary<ContentJob, string>();
        var done = 0;
        var clock = Stopwatch.StartNew();
        var cores = Environment.ProcessorCount;
        Parallel.Invoke(
            () => MakeAll(stale.Where(j => j.IsLarge), Math.Max(1, cores * 3 / 8)),
            () => MakeAll(stale.Where(j => !j.IsLarge), cores));
        WriteRecord(jobs.Except(failures.Keys));
        if (stale.Length > 0)
        {
            report($"{stale.Length} of {jobs.Count} things made in {clock.Elapsed.TotalSeconds:0.0} s");
        }

        return failures.Values.Order(StringComparer.Ordinal).ToArray();

        void MakeAll(IEnumerable<ContentJob> some, int atOnce) => Parallel.ForEach(
            Partitioner.Create(some, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = atOnce },
            job =>
            {
                if (Make(job) is { } problem)
                {
                    failures[job] = problem;
                }

                if (job.IsLarge)
                {
                    // Otherwise its hundreds of megabytes stay until much later.
                    GC.Collect();
                }

                report($"[{Interlocked.Increment(ref done)}/{stale.Length}] {job.Name}");
            });
    }

    private string? Make(ContentJob job)
    {
        try
        {
            foreach (var output in job.Outputs)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder.Made, output))!);
            }

            job.Make(folder.Made);
            var missing = job.Outputs.FirstOrDefault(o => !File.Exists(Path.Combine(folder.Made, o)));
            return missing is null ? null : $"{job.Name}: {missing} was not written";
        }
        catch (Exception error) when (error is FormatException or InvalidDataException)
        {
            return $"{job.Name}: {error.Message}";
        }
        catch (Exception error)
        {
            return $"{job.Name}: {error}";
        }
    }

    private bool IsFresh(ContentJob job, Dictionary<string, JobRecord> old) =>
        old.TryGetValue(job.Name, out var record)
        && record.Fingerprint == Hash(job)
        && job.Outputs.All(o => File.Exists(Path.Combine(folder.Made, o)));

    private void RemoveForgotten(IReadOnlyList<ContentJob> jobs, Dictionary<string, JobRecord> old)
    {
        var wanted = jobs.SelectMany(j => j.Outputs).ToHashSet();
        foreach (var output in old.Values.SelectMany(r => r.Outputs).Where(o => !wanted.Contains(o)))
        {
            File.Delete(Path.Combine(folder.Made, output));
        }
    }

    private Dictionary<string, JobRecord> ReadRecord() => File.Exists(folder.JobRecord)
        ? JsonConvert.DeserializeObject<Dictionary<string, JobRecord>>(File.ReadAllText(folder.JobRecord)) ?? []
        : [];

    private void WriteRecord(IEnumerable<ContentJob> made) => File.WriteAllText(
        folder.JobRecord,
        JsonConvert.SerializeObject(made.ToDictionary(j => j.Name, j => new JobRecord(Hash(j), j.Outputs))));

    /// <summary>Fingerprints hold whole recipes; their hash is enough to remember.</summary>
    private static string Hash(ContentJob job) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(job.Fingerprint)));

    private sealed record JobRecord(string Fingerprint, IReadOnlyList<string> Outputs);
}
