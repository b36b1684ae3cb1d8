using System;
using System.Collections.Concurrent;
using System.IO;

namespace Halden;

/// <summary>
/// What files held when they were read, for all worlds of the program: tests and tools begin many, and most of a scene's
/// start goes into reading. A file that was written since is read anew.
/// </summary>
internal sealed class ReadOnce<T>(Func<string, T> read)
{
    private readonly ConcurrentDictionary<string, (DateTime Written, long Length, T Content)> known = [];

    public T Get(string path)
    {
        var file = new FileInfo(path);
        var (written, length) = (file.LastWriteTimeUtc, file.Length);
        if (!known.TryGetValue(path, out var kept) || (kept.Written, kept.Length) != (written, length))
            known[path] = kept = (written, length, read(path));
        return kept.Content;
    }
}
