using System;
using Halden;

namespace TarvFramework;

public enum UIContentOrigin { Player = 0, Member = 1, FindObject = 2, GivenObject = 3 }

public enum UIVariableOrigin { Global = 0, ContentObject = 1, Object = 2 }

public enum UINumberOrigin { StatusValue = 0, AttackAttribute = 1, DefenceAttribute = 2 }

/// <summary>Keeps a canvas text filled from a template with placeholders for a combatant or another content.</summary>
public class UpdateUIText : Script
{
    public CanvasText? textComponent;

    /// <summary>Seconds between two refreshes; 0 for each frame.</summary>
    public float updateTime;
    public string text = "";
    public UIContentOrigin contentOrigin;
    public int memberIndex;
    public FindObjectSetting findObject = new();
    public WorldObject? contentObject;

    /// <summary>Looks for the content again and again.</summary>
    public bool updateObject;

    /// <summary>Seconds.</summary>
    public float objectUpdateTime;

    /// <summary>Whose variables the text shows.</summary>
    public UIVariableOrigin variableOrigin;
    public ObjectVariablesComponent? objectVariablesComponent;

    // Events of the canvas can call these, too.

    public void UpdateObject() => throw new NotImplementedException();

    public void UpdateText() => throw new NotImplementedException();
}

/// <summary>Keeps a canvas slider at a combatant's status value or attribute.</summary>
public class UpdateUISlider : Script
{
    public CanvasSlider? sliderComponent;

    /// <summary>Seconds between two refreshes; 0 for each frame.</summary>
    public float updateTime;
    public UINumberOrigin valueOrigin;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;

    /// <summary>An attack or defence attribute, as <see cref="valueOrigin"/> says.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(valueOrigin))] public int attributeID;
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(valueOrigin), idFieldName = nameof(attributeID))] public int subAttributeID;
    public UIContentOrigin contentOrigin;
    public int memberIndex;
    public FindObjectSetting findObject = new();
    public WorldObject? contentObject;

    /// <summary>Looks for the combatant again and again.</summary>
    public bool updateObject;

    /// <summary>Seconds.</summary>
    public float objectUpdateTime;

    public void UpdateObject() => throw new NotImplementedException();

    public void UpdateSlider() => throw new NotImplementedException();
}
