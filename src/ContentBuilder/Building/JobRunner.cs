using System.Collections.Concurrent;
using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Quillmoor.ContentBuilder;

/// <summary>Runs the jobs whose recipes changed, in parallel, and deletes files that no job makes any more.</summary>
public sealed class JobRunner(BuildFolder folder, Action<string> report)
{
    private static readonly TimeSpan NoteEvery = TimeSpan.FromSeconds(3);

    private readonly ConcurrentDictionary<string, JobRecord> _record = [];
    private readonly Stopwatch _sinceNote = new();

    /// <summary>
    /// Returns the names and error messages of the jobs that failed; the others still run. An interrupted run resumes where it stopped.
    /// </summary>
    /// <param name="jobs">All jobs; the outputs of any others are deleted.</param>
    /// <param name="isWanted">Selects the jobs to run now.</param>
    public IReadOnlyList<string> Run(IReadOnlyList<ContentJob> jobs, Func<ContentJob, bool> isWanted)
    {
        ReadRecord();
        var stale = jobs.Where(j => isWanted(j) && !IsFresh(j)).ToArray();
        RemoveForgotten(jobs);

        var failures = new ConcurrentBag<string>();
        var done = 0;
        var clock = Stopwatch.StartNew();
        _sinceNote.Restart();
        var cores = Environment.ProcessorCount;
        Parallel.Invoke(
            () => MakeAll(stale.Where(j => j.IsLarge), Math.Max(1, cores * 3 / 8)),
            () => MakeAll(stale.Where(j => !j.IsLarge), cores));
        WriteRecord();
        if (stale.Length > 0)
        {
            report($"{stale.Length} of {jobs.Count} things made in {clock.Elapsed.TotalSeconds:0.0} s");
        }

        return failures.Order(StringComparer.Ordinal).ToArray();

        void MakeAll(IEnumerable<ContentJob> some, int atOnce) => Parallel.ForEach(
            Partitioner.Create(some, EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = atOnce },
            job =>
            {
                _record.TryRemove(job.Name, out var _);
                if (Make(job) is { } problem)
                {
                    failures.Add(problem);
                }
                else
                {
                    _record[job.Name] = new JobRecord(Hash(job), job.Outputs);
                    NoteNowAndThen();
                }

                if (job.IsLarge)
                {
                    // Otherwise its hundreds of megabytes would stay allocated until much later.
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
        catch (Exception error) when (error is FormatException or InvalidDataException or IOException)
        {
            return $"{job.Name}: {error.Message}";
        }
        catch (Exception error)
        {
            return $"{job.Name}: {error}";
        }
    }

    private bool IsFresh(ContentJob job) =>
        _record.TryGetValue(job.Name, out var record)
        && record.Fingerprint == Hash(job)
        && job.Outputs.All(o => File.Exists(Path.Combine(folder.Made, o)));

    private void RemoveForgotten(IReadOnlyList<ContentJob> jobs)
    {
        var wanted = jobs.SelectMany(j => j.Outputs).ToHashSet();
        foreach (var output in _record.Values.SelectMany(r => r.Outputs).Where(o => !wanted.Contains(o)))
        {
            File.Delete(Path.Combine(folder.Made, output));
        }

        foreach (var name in _record.Keys.Except(jobs.Select(j => j.Name)))
        {
            _record.TryRemove(name, out _);
        }
    }

    private void ReadRecord()
    {
        if (!File.Exists(folder.JobRecord))
        {
            return;
        }

        foreach (var (name, job) in JsonConvert.DeserializeObject<Dictionary<string, JobRecord>>(File.ReadAllText(folder.JobRecord)) ?? [])
        {
            _record[name] = job;
        }
    }

    private void NoteNowAndThen()
    {
        lock (_sinceNote)
        {
            if (_sinceNote.Elapsed > NoteEvery)
            {
                WriteRecord();
                _sinceNote.Restart();
            }
        }
    }

    private void WriteRecord() => BuildFolder.WriteRecord(folder.JobRecord, _record);

    /// <summary>Fingerprints contain whole recipes, so only their hashes are stored.</summary>
    private static string Hash(ContentJob job) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(job.Fingerprint)));

    private sealed record JobRecord(string Fingerprint, IReadOnlyList<string> Outputs);
}
