using System;
using System.IO;

namespace Halden;

/// <summary>Writes whole files or nothing: if the program is killed meanwhile, the old file stays as it was.</summary>
internal static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            // The new file has to be on the disk before it replaces the old one. Otherwise a power cut could destroy both.
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }
}
