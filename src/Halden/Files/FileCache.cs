using System;
using System.Collections.Concurrent;
using System.IO;

namespace Halden;

/// <summary>Keeps the contents of files for all worlds of the program. A file that has changed is read again.</summary>
internal sealed class FileCache<T>(Func<string, T> read)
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
