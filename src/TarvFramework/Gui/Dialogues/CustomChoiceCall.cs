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

    /// <summary>The name of the component's class, or of the class that has the static method.</summary>
    public string name = "";

    /// <summary>The method is static: it belongs to the class, and needs no object.</summary>
    public bool isStatic;
    public CallMethod method = new();

    /// <summary>Where in the scene the component is looked for; not needed for static methods.</summary>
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
