using System;
using System.IO;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Base class of plugins: classes outside the framework that are called at certain moments, and
/// have their own settings in the project's data.
/// </summary>
public abstract class CorePlugin : BaseData
{
    public abstract string Version { get; }

    public abstract void OnInitializeTarv();

    public abstract void OnNewGame();

    /// <summary>Called when a saved game is about to be loaded.</summary>
    public abstract void OnLoadGame();

    public abstract void Tick();

    public abstract void GUITick();

    public abstract void SceneLoaded();

    /// <summary>
    /// Called when an event or the title menu calls the plugin. Returns whether the call has succeeded. After a failure, the event
    /// continues with its step for failures, or the title menu opens again.
    /// </summary>
    public abstract bool Call(string info);
}

/// <summary>A plugin of the project: where its class is, and when it is called.</summary>
public class PluginSetting : BaseNamedData
{
    /// <summary>Whether the plugin's class is part of the game's own code, instead of a library.</summary>
    public bool isScriptFile;

    /// <summary>The name, without extension, of a library in the folder "Plugins" beside the other libraries of the program.</summary>
    public string dllName = "";

    /// <summary>The namespace of the plugin's class. The class itself must be called "Settings".</summary>
    public string nameSpace = "";

    /// <summary>Whether the plugin is called every frame.</summary>
    public bool useTick;

    /// <summary>Whether the plugin is called in each pass of the immediate-mode GUI.</summary>
    public bool useGUITick;
    public bool useSceneLoaded;

    /// <summary>The plugin itself, with its own settings; null if it hasn't been loaded.</summary>
    public CorePlugin? settings;

    public PluginSetting() { }

    public PluginSetting(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        // Reads all fields except the plugin itself. LoadPlugin needs them to find the plugin's class.
        DataSerializer.SetDataObject(data, this);
        LoadPlugin();
        if (settings != null && data.GetFile("settings") is { } own)
            settings.SetData(own);
    }

    /// <summary>
    /// Creates the plugin. If there was an earlier one, the new plugin gets its settings. If the
    /// plugin's class isn't found, only logs a warning.
    /// </summary>
    public void LoadPlugin()
    {
        if (nameSpace == "" || !isScriptFile && dllName == "")
            return;
        object? made;
        try
        {
            made = ReflectionTypeHandler.Instance.CreateInstance(FindClass());
        }
        catch (Exception error)
        {
            EngineLog.Warning(isScriptFile
                ? $"Plugin ({name}) in namespace {nameSpace} not found:\n{error}"
                : $"Plugin ({name}): Assembly ({dllName}) or namespace ({nameSpace}) not found:\n{error}");
            return;
        }
        if (made is not CorePlugin plugin)
            return;
        if (settings != null)
            plugin.SetData(settings.GetData());
        settings = plugin;
    }

    private Type? FindClass()
    {
        var className = nameSpace + ".Settings";
        if (isScriptFile)
            return ReflectionTypeHandler.Instance.SerializerGetType(className);
        // The name comes from data, so it must not lead out of the folder "Plugins".
        if (dllName != Path.GetFileName(dllName) || dllName is "." or "..")
            throw new ArgumentException($"\"{dllName}\" is no plain file name. Enter the name of a library in the folder \"Plugins\", without a path.");
        var library = Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, "Plugins", dllName + ".dll"));
        // Registers all classes of the library, since the plugin's data can contain objects of any of them.
        ReflectionTypeHandler.Instance.AddLibrary(library);
        return library.GetType(className, throwOnError: true);
    }
}

/// <summary>The plugins of the project.</summary>
public class PluginsSettings(TarvProjectAsset project) : ListSettings<PluginSetting>(project, [new("No Plugin")])
{
    public override string FILENAME => "plugins";
    public override TarvDataType DataType => TarvDataType.Plugin;

    /// <summary>Returns the first plugin of exactly this class, or null.</summary>
    public CorePlugin? Get(Type type) => Array.Find(data, entry => entry.settings?.GetType() == type)?.settings;

    public void OnInitializeTarv() => ForEach((_, plugin) => plugin.OnInitializeTarv());

    public void OnNewGame() => ForEach((_, plugin) => plugin.OnNewGame());

    public void OnLoadGame() => ForEach((_, plugin) => plugin.OnLoadGame());

    /// <summary>Subscribes each plugin to the events that its entry asks for.</summary>
    public void Register() => ForEach((entry, plugin) =>
    {
        var core = TarvCore.Instance;
        if (entry.useTick)
            core.Tick += plugin.Tick;
        if (entry.useGUITick)
            core.GUITick += plugin.GUITick;
        if (entry.useSceneLoaded)
            core.SceneLoaded += plugin.SceneLoaded;
    });

    public void Unregister() => ForEach((entry, plugin) =>
    {
        var core = TarvCore.Instance;
        if (entry.useTick)
            core.Tick -= plugin.Tick;
        if (entry.useGUITick)
            core.GUITick -= plugin.GUITick;
        if (entry.useSceneLoaded)
            core.SceneLoaded -= plugin.SceneLoaded;
    });

    private void ForEach(Action<PluginSetting, CorePlugin> tell)
    {
        foreach (var entry in data)
            if (entry.settings is { } plugin)
                tell(entry, plugin);
    }
}

/// <summary>Lets a menu or an event call a plugin.</summary>
public class CallPlugin : BaseData
{
    [TarvEditorInfo(TarvDataType.Plugin)] public int pluginID;

    /// <summary>A string that is passed to the plugin. Its meaning depends on the plugin.</summary>
    public string info = "";

    public bool Call() => Tarv.Plugins.Get(pluginID).settings?.Call(info) ?? false;
}
