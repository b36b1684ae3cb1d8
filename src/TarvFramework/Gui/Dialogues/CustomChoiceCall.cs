using Halden;

namespace TarvFramework;

/// <summary>A button in the title menu that calls other code: a plugin, a static method, or a method of a component.</summary>
public class CustomChoiceCall : BaseData
{
    public LanguageInfoButton button = new();
    public bool usePortrait;
    public ImagePortrait? portrait;
    public bool usePlugin;
    public CallPlugin? callPlugin;

    /// <summary>The name of the component's class, or of the class with the static method.</summary>
    public string name = "";

    /// <summary>Whether the method is static, so that it needs no object.</summary>
    public bool isStatic;
    public CallMethod method = new();

    /// <summary>How to find the component's object in the scene. Not needed for static methods.</summary>
    public FindObjectSetting findObject = new();

    /// <summary>Makes the call. Returns false if it fails, for example because the object isn't in the scene.</summary>
    public bool Selected()
    {
        if (usePlugin)
            return callPlugin?.Call() == true;
        return isStatic ? method.CallStatic(name)
            : findObject.Find(null).Exists(thing => ComponentHelper.Get(thing, name) is { } component && component.IsAlive() && method.Call(component));
    }
}
