using System.Collections.Generic;

namespace TarvFramework.Tests.Sample;

/// <summary>Records which of its methods are called.</summary>
public class Settings : CorePlugin
{
    private readonly List<string> heard = [];

    public string greeting = "";

    /// <summary>Returns the entry by which a project refers to this plugin.</summary>
    public static PluginSetting Entry() =>
        new("Sample") { isScriptFile = true, nameSpace = typeof(Settings).Namespace!, useTick = true, useSceneLoaded = true };

    /// <summary>The first plugin of the running project.</summary>
    public static Settings Current => (Settings)Tarv.Plugins.Get(0).settings!;

    public List<string> Heard => heard;
    public override string Version => "1";
    public override void OnInitializeTarv() => heard.Add("start");
    public override void OnNewGame() => heard.Add("new game");
    public override void OnLoadGame() => heard.Add("load game");
    public override void Tick() => heard.Add("tick");
    public override void GUITick() => heard.Add("gui");
    public override void SceneLoaded() => heard.Add("scene");
    public override bool Call(string info) => info == greeting;
}
