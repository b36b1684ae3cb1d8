/*
 * Registers a single script plugin by its namespace, switched on for ticks and scene loads.
 */
using TarvFramework;

namespace Content;

internal sealed class Plugins : SectionContent<PluginsSettings>
{
    protected override void Fill(PluginsSettings section) => section.data =
        [new("Scene notes") { isScriptFile = true, nameSpace = "SceneNotes", useTick = true, useSceneLoaded = true }];
}
