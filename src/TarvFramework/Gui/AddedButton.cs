using System.Collections.Generic;

namespace TarvFramework;

/// <summary>Where a list of choices has an additional button: nowhere, at the beginning or at the end. Stored data contains these numbers.</summary>
public enum AddButtonType { None = 0, First = 1, Last = 2 }

/// <summary>An additional button before or after the choices of a list, for example to cancel.</summary>
public abstract class AddedButton : BaseData
{
    public AddButtonType type;
    public bool useCustomButton;

    /// <summary>
    /// The button's texts and icon; used only if <see cref="useCustomButton"/> is true. Otherwise the
    /// list uses the button from the menu settings.
    /// </summary>
    public LanguageInfoButton? customButton;

    public bool None => type == AddButtonType.None;
    public bool First => type == AddButtonType.First;
    public bool Last => type == AddButtonType.Last;

    /// <summary>The button from the menu settings, which is used unless this list has a <see cref="customButton"/>.</summary>
    protected abstract LanguageInfoButton DefaultButton { get; }

    public ChoiceContent? GetButton(ContentLayout? layout)
    {
        var button = useCustomButton && customButton != null ? customButton : DefaultButton;
        return layout == null ? button.GetChoiceContent() : layout.GetChoiceContent(button);
    }

    /// <summary>
    /// Adds the button at the beginning or end of a list of choices, depending on <see cref="type"/>. Adds the
    /// action −1 at the same place in the list of actions.
    /// </summary>
    public void AddButton(ContentLayout? layout, List<ChoiceContent?> choices, List<int> actions) => AddButton(layout, choices, actions, -1);

    public void AddButton<T>(ContentLayout? layout, List<ChoiceContent?> choices, List<T?> actions, T? action = default)
    {
        AddButton(layout, choices);
        Add(actions, action);
    }

    public void AddButton(ContentLayout? layout, List<ChoiceContent?> choices)
    {
        if (!None)
            Add(choices, GetButton(layout));
    }

    protected void Add<T>(List<T> list, T entry)
    {
        if (!None)
            list.Insert(First ? 0 : list.Count, entry);
    }

    /// <summary>Reads older data, where two flags stand for <see cref="type"/>.</summary>
    /// <param name="add">The name of the flag for whether the list has the button.</param>
    /// <param name="first">The name of the flag that puts the button first in the list.</param>
    public void DataUpgrade(DataObject data, string add, string first)
    {
        if (data.Get(add, false))
            type = data.Get(first, false) ? AddButtonType.First : AddButtonType.Last;
    }
}

public class AddBackButton : AddedButton
{
    protected override LanguageInfoButton DefaultButton => Tarv.MenuSettings.defaultButtons.backButton;

    public void AddButton(ContentLayout? layout, List<BMItem> entries)
    {
        if (!None)
            Add(entries, new BackBMItem(GetButton(layout)));
    }
}

public class AddCancelButton : AddedButton
{
    protected override LanguageInfoButton DefaultButton => Tarv.MenuSettings.defaultButtons.cancelButton;

    /// <summary>Reads older data, where the flags "addCancel" and "cancelFirst" stand for <see cref="AddedButton.type"/>.</summary>
    public void DataUpgrade(DataObject owner) => DataUpgrade(owner, "addCancel", "cancelFirst");
}

public class AddUnequipButton : AddedButton
{
    protected override LanguageInfoButton DefaultButton => Tarv.MenuSettings.defaultButtons.unequipButton;

    /// <param name="entry">The menu entry for the button. It isn't added if the button's type is "None".</param>
    public void AddButton(List<BMItem> entries, BMItem entry) => Add(entries, entry);
}
