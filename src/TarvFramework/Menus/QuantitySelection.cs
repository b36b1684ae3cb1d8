using System;

namespace TarvFramework;

/// <summary>A dialogue in which the player sets how many of something are moved.</summary>
public class QuantitySelection : BaseIndexData, IChoice
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] topMessage = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityMessage = PerLanguage.Text("%");
    [TarvEditorArray(TarvDataType.Language)] public string[] bottomMessage = PerLanguage.Text("");
    public QuantityInputType type;
    public QuantityButtons horizontal = new();
    public QuantityButtons vertical = new();

    public QuantitySelection() { }

    public QuantitySelection(string name) => this.name = name;

    public void Show(QuantityData data) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    /// <summary>Counts as cancelled.</summary>
    public void Close() => throw new NotImplementedException();

    public void ChangeQuantity(int change, bool loop) => throw new NotImplementedException();

    /// <summary>The texts of the open transaction.</summary>
    public (string Title, string Top, string Quantity, string Bottom) GetMessage() => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>A pair of buttons that change the quantity.</summary>
public class QuantityButtons : BaseData
{
    public int change = 1;

    /// <summary>Behind the last quantity comes the first.</summary>
    public bool loop;

    /// <summary>Input keys still work.</summary>
    public bool hideButtons;

    /// <summary>Else the buttons look like plain text.</summary>
    public bool isButton = true;
    public LanguageContentButton increase = new("+");
    public LanguageContentButton decrease = new("-");
}

/// <summary>Which buttons change the quantity. Stored by number.</summary>
public enum QuantityInputType { HorizontalButtons = 0, VerticalButtons = 1, BothButtons = 2 }
