using Halden;
using TarvFramework;

namespace Content;

/// <summary>What holds for the whole game.</summary>
internal static class Basics
{
    /// <summary>Texts use the first two when they ask for no colour of their own.</summary>
    public static void Fill(ColorsSettings section) => section.data =
    [
        .. section.data,
        new("Ink", Color.FromHex("#1C1A1F")),
        new("Paper", Color.FromHex("#E9DFC6")),
        new("Vermilion", Color.FromHex("#C8402B")),
    ];

    /// <summary>Boxes are laid out for 1920 × 1080 and shown whole in the middle of every other window.</summary>
    public static void Fill(GameSettings section)
    {
        section.guiScaleMode = GUIScaleMode.ScaleToFit;
        section.guiAnchor = TextAnchor.MiddleCenter;
    }

    public static void Fill(SaveGameMenuSettings section) => section.storeOptionLanguage = true;

    public static void Fill(PluginsSettings section) => section.data =
        [new("Scene notes") { isScriptFile = true, nameSpace = "SceneNotes", useTick = true, useSceneLoaded = true }];
}
