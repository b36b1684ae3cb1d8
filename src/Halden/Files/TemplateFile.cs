/*
 * Hands WorldObject.ReadLater a callback that reads the file's JSON tree into the template, which
 * must end up as the only root.
 */
namespace Halden;

internal static class TemplateFile
{
    public static EngineObject Read(AssetFile file) => WorldObject.ReadLater(template =>
    {
        using var json = file.Json();
        if (json == null)
            return;
        // The template stays in this collection only while its tree is read; the finally block
        // removes it even if the reader throws.
        file.Assets.BeingRead.Add(template);
        try
        {
            var roots = new TreeReader(file.Assets, file.Path).Read(json.RootElement, template);
            if (roots.Count != 1 || roots[0] != template)
                EngineLog.Error($"{file.Path}: expected a single root object at the beginning; found {roots.Count}.");
        }
        finally
        {
            file.Assets.BeingRead.Remove(template);
        }
    });
}
