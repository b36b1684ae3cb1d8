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
    public bool isStatic;
    public CallMethod method = new();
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
