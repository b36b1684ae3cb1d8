using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum UIContentOrigin { Player = 0, Member = 1, FindObject = 2, GivenObject = 3 }

public enum UIVariableOrigin { Global = 0, ContentObject = 1, Object = 2 }

public enum UINumberOrigin { StatusValue = 0, AttackAttribute = 1, DefenceAttribute = 2 }

public class UpdateUIText : Script
{
    public string textComponent = "";

    /// <summary>Seconds.</summary>
    public float updateTime;
    public string text = "";
    public UIContentOrigin contentOrigin;
    public int memberIndex;
    public FindObjectSetting? findObject;
    public WorldObject? contentObject;
    public bool updateObject;

    /// <summary>Seconds.</summary>
    public float objectUpdateTime;
    public UIVariableOrigin variableOrigin;
    public ObjectVariablesComponent? objectVariablesComponent;

    /// <summary>Seconds.</summary>
    public float timeout;

    /// <summary>Seconds.</summary>
    public float objectTimeout;
    public IContent? content;
    public IContentSimple? typeContent;
    public ResearchHandler? handler;
    public List<object> soList = []; // TODO starts as: created on first use

    public void UpdateObject() => throw new NotImplementedException();

    public void UpdateText() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public WorldObject UpdateVariableHandler => throw new NotImplementedException();
}

public class UpdateUISlider : Script
{
    // TODO sliderComponent: which type? slider element none

    /// <summary>Seconds.</summary>
    public float updateTime;
    public UINumberOrigin valueOrigin;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;
    public int subAttributeID;
    public UIContentOrigin contentOrigin;
    public int memberIndex;
    public FindObjectSetting? findObject;
    public WorldObject? contentObject;
    public bool updateObject;

    /// <summary>Seconds.</summary>
    public float objectUpdateTime;
    public float timeout;
    public float objectTimeout;
    public Combatant? combatant;

    public void UpdateObject() => throw new NotImplementedException();

    public void UpdateSlider() => throw new NotImplementedException();

    public Combatant GetCombatant() => throw new NotImplementedException();
}

public class ControlHUDElementComponent : Script
{
    public RectLayout? button;
    public RectLayout? pressedButton;
    public HUDControl? setting;
}

public class NavHUDElementComponent : Script
{
    public RectLayout? rectTransform;
    public WorldObject? contentObject;
    public NavigationHUDContent? content;
    public HUDNavigation setting = new(); // TODO starts as: kept, not used here
    public float degreePosition; // TODO starts as: the entry's direction in degrees, default 0
    public bool isVisible = true;

    public bool IsVisible { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
}

public class NavHUDComponent : Script;
