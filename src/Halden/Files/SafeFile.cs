using System;
using System.IO;

namespace Halden;

/// <summary>Writes whole files or nothing: a program that is killed meanwhile leaves the old file as it was.</summary>
internal static class SafeFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var beside = path + ".new";
        using (var file = new FileStream(beside, FileMode.Create, FileAccess.Write))
        {
            file.Write(content);
            // On the disk before it takes the old one's place, or a power cut could leave neither.
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, path, overwrite: true);
    }
}
