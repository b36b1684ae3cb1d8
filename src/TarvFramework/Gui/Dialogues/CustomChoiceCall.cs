using System;

namespace TarvFramework;

public class CustomChoiceCall : BaseData
{
    public LanguageInfoButton button = new();
    public bool usePortrait;
    public ImagePortrait? portrait;
    public bool usePlugin;
    public CallPlugin? callPlugin;
    public string name = "";
    public bool isStatic;
    public CallMethod method = new();
    public FindObjectSetting findObject = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: button
    }

    public bool Selected() => throw new NotImplementedException();
}
