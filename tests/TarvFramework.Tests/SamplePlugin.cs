using System.Collections.Generic;

namespace TarvFramework.Tests.Sample;

/// <summary>A plugin that records which of its methods are called.</summary>
public class Settings : CorePlugin
{
    private readonly List<string> calls = [];

    public string greeting = "";

    /// <summary>Returns the entry by which a project refers to this plugin.</summary>
    public static PluginSetting Entry() =>
        new("Sample") { isScriptFile = true, nameSpace = typeof(Settings).Namespace!, useTick = true, useSceneLoaded = true };

    /// <summary>The first plugin of the running project.</summary>
    public static Settings Current => (Settings)Tarv.Plugins.Get(0).settings!;

    public List<string> Calls => calls;
    public override string Version => "1";
    public override void OnInitializeTarv() => calls.Add("start");
    public override void OnNewGame() => calls.Add("new game");
    public override void OnLoadGame() => calls.Add("load game");
    public override void Tick() => calls.Add("tick");
    public override void GUITick() => calls.Add("gui");
    public override void SceneLoaded() => calls.Add("scene");
    public override bool Call(string info) => info == greeting;
}
