using Halden;

namespace TarvFramework;

/// <summary>A button of the title menu that calls other code: a plugin, a static method, or a component's method.</summary>
public class CustomChoiceCall : BaseData
{
    public LanguageInfoButton button = new();
    public bool usePortrait;
    public ImagePortrait? portrait;
    public bool usePlugin;
    public CallPlugin? callPlugin;

    /// <summary>The class, or the component's.</summary>
    public string name = "";

    /// <summary>Calls a static method of the class <see cref="name"/>; no object is looked for.</summary>
    public bool isStatic;
    public CallMethod method = new();

    /// <summary>Where the component is looked for; a static method needs none.</summary>
    public FindObjectSetting findObject = new();

    /// <returns>False when nothing was called.</returns>
    public bool Selected()
    {
        if (usePlugin)
            return callPlugin?.Call() == true;
        return isStatic ? method.CallStatic(name)
            : findObject.Find(null).Exists(thing => ComponentHelper.Get(thing, name) is { } component && component.IsAlive() && method.Call(component));
    }
}
