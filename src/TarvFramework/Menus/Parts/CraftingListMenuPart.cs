using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Where the player gathers ingredients and tries what they make.</summary>
public class CraftingListMenuPart : BoxMenuPart, IChoiceDrop
{
    public bool closeAfter;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeAfterNoReturn;
    public bool closeAfterAll;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public CraftingListCreationType creationType;

    /// <summary>What no recipe used is lost; else it returns to the inventory.</summary>
    public bool consumeUnused;

    /// <summary>Without it, a new recipe is learned when it succeeds.</summary>
    public bool onlyKnownRecipes;
    public bool receiveDrops;

    /// <summary>How much of a dropped stack is added.</summary>
    public QuantityCall? addQuantity;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public CraftingListMenuItem[] button = [];

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag) => throw new NotImplementedException();
}
