using System;

namespace TarvFramework;

public class CombatantPage : BaseData
{
    public bool useTitle;
    public string[] title = [];
    public bool useHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] statusElement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: pageKeys, page, usePageKeys
    }

    public string GetTitle(Combatant c) => throw new NotImplementedException();

    public HUDStatus[] GetHUDElements() => throw new NotImplementedException();
}

public class BaseCombatantInformationDisplay : BaseData
{
    public PageKeys? pageKeys;
}

public class CombatantInformationDisplay : BaseCombatantInformationDisplay
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public MenuCombatantScope scope;
    public bool isButton;
    public bool showChoiceIcon;
    public CustomChoiceSkin? customSkin;
}

public class CombatantChoiceLayout : BaseData
{
    public ContentLayout contentLayout = new();
    public bool addHUDElements;
    public bool useHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] informationElement = [];

    public ChoiceContent GetChoiceContent(Combatant c) => throw new NotImplementedException();

    public HUDStatus[] GetStatusElements() => throw new NotImplementedException();
}

public class InformationPage : BaseData
{
    public bool useTitle;
    public string[] title = [];
    public bool autoUpdate;

    /// <summary>Seconds.</summary>
    public float updateInterval = 1;
    public bool useHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDText[] informationElement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: guiBoxID, pageKeys, page, usePageKeys
    }

    public HUDText[] GetHUDElements() => throw new NotImplementedException();
}

public class InformationDisplay : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public PageKeys? pageKeys;
    public InformationPage[] page = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: complex, addHUDElements, guiBoxID, pageKeys, page, usePageKeys
    }
}
