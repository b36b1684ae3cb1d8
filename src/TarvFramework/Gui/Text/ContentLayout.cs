using System;
using Halden;

namespace TarvFramework;

public enum ContentLayoutType { Text = 0, Icon = 1, Both = 2, Custom = 3, None = 4 }

public enum ContentLayoutInfoType { None = 0, Info = 1, LevelUpCost = 2, Custom = 3 }

/// <summary>Turns a content into a button's text and icon.</summary>
public class ContentLayout : BaseData
{
    public ContentLayoutType type = ContentLayoutType.Both;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public ContentLayoutInfoType infoType = ContentLayoutInfoType.Info;
    public bool hideEmptyInfo;
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = [];
    public CustomChoiceSkin customSkin = new();

    public virtual ChoiceContent? GetChoiceContent(Combatant combatant, int slotIndex) => throw new NotImplementedException();

    public virtual string GetInfoContent(IShortcut content, string info, Combatant combatant) => throw new NotImplementedException();

    public virtual string GetTitle(string name, string desc, Texture icon) => throw new NotImplementedException();
}

public class TitleContentLayout : ContentLayout
{
    public ContentLayoutType titleType = ContentLayoutType.Both;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
}
