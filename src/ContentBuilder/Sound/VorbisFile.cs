using NVorbis;
using OggVorbisEncoder;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Writes and reads Ogg Vorbis. A loop's file contains exactly the loop: its first sample follows its last, and the file's sample count
/// marks the end.
/// </summary>
public static class VorbisFile
{
    /// <summary>The encoder drops this many samples at the start, so the end of the loop, or silence, is put in front.</summary>
    private const int Swallowed = 1024;

    private const int Chunk = 1024;

    public static void Save(StereoSound sound, string path, float quality, bool loops, params (string Name, string Value)[] marks)
    {
        var fed = new StereoSound(sound.Length + Swallowed);
        fed.Add(sound, 1, Swallowed);
        if (loops)
        {
            fed.Add(sound.Cut(sound.Length - Swallowed, Swallowed), 1);
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        var info = VorbisInfo.InitVariableBitRate(2, Acoustics.SampleRate, quality);
        var comments = new Comments();
        foreach (var (name, value) in marks)
        {
            comments.AddTag(name, value);
        }

        // A fixed serial number, so that the same sound always gives the same file.
        var stream = new OggStream(7411);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(comments));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        Flush(true);

        var state = ProcessingState.Create(info);
        for (var at = 0; at < fed.Length; at += Chunk)
        {
            var count = Math.Min(Chunk, fed.Length - at);
            state.WriteData([fed.Left.AsSpan(at, count).ToArray(), fed.Right.AsSpan(at, count).ToArray()], count);
            Drain();
        }

        state.WriteEndOfStream();
        Drain();
        Flush(true);

        void Drain()
        {
            while (!stream.Finished && state.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                Flush(false);
            }
        }

        void Flush(bool force)
        {
            while (stream.PageOut(out var page, force))
            {
                file.Write(page.Header);
                file.Write(page.Body);
            }
        }
    }

    public static StereoSound Load(string path)
    {
        using var reader = new VorbisReader(path);

        // The decoder may return the padding of the last block, so only the file's own sample count is reliable.
        var sound = new StereoSound((int)reader.TotalSamples);
        var buffer = new float[8192];
        var at = 0;
        for (int count; at < sound.Length && (count = reader.ReadSamples(buffer, 0, buffer.Length)) > 0;)
        {
            for (var i = 0; i < count / 2 && at < sound.Length; i++, at++)
            {
                (sound.Left[at], sound.Right[at]) = (buffer[2 * i], buffer[2 * i + 1]);
            }
        }

        return sound;
    }
}
