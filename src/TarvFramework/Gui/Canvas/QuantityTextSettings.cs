/*
 * Holds settings for texts and pictures in the GUI, as public fields with defaults.
 * QuantityTextSettings pairs one default text with optional texts for kinds of content, and a bool
 * stands beside each optional one. TargetInformationDisplay groups the displays for chances and
 * changes, with separate objects for critical results. RelativeImage builds on DisplayImage and so
 * inherits its bounds.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class QuantityText : BaseData
{
    public bool useQuantityOneText;
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityText = PerLanguage.Text("%");
    /// <summary>
    /// Begins with no entries, unlike quantityText, so check the length before indexing it by
    /// language.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] quantityTextOne = [];

    public string GetText(IShortcut shortcut) => throw new NotImplementedException();
}

public class QuantityTextSettings : BaseData
{
    public QuantityText defaultText = new();
    public bool ownAIBehaviourText;
    /// <summary>
    /// Stays null until assigned, whatever ownAIBehaviourText says, so a reader has to check both.
    /// The same holds for the pairs below.
    /// </summary>
    public QuantityText? aiBehaviourText;
    public bool ownAIRulesetText;
    public QuantityText? aiRulesetText;
    public bool ownCraftingRecipeText;
    public QuantityText? craftingRecipeText;
    public bool ownCurrencyText;
    public QuantityText? currencyText;
    public bool ownEquipmentText;
    public QuantityText? equipmentText;
    public bool ownItemText;
    public QuantityText? itemText;

    public string GetItemText(IShortcut shortcut) => throw new NotImplementedException();
}

public class TargetInformationDisplay : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    /// <summary>
    /// The default spans two lines, with %n before the line break and %sv after it.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%sv");
    public ChanceDisplay hitChanceDisplay = new(); // TODO starts as: info text "Hit Chance: %1"
    public ChanceDisplay criticalChanceDisplay = new(); // TODO starts as: info text "Critical Chance: %1"
    public StatusValueChangeDisplay svChangeDisplay = new();
    public StatusValueChangeDisplay svCritChangeDisplay = new();
    public StatusEffectChangeDisplay aseChangeDisplay = new();
    public StatusEffectChangeDisplay rseChangeDisplay = new();
    public StatusEffectChangeDisplay aseCritChangeDisplay = new();
    public StatusEffectChangeDisplay rseCritChangeDisplay = new();
}

public class EffectText : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public string noTimeText = "";
    public StatusTextHUD text = new();
}

public class DisplayImage : BaseImage
{
    /// <summary>
    /// Begins at (0, 0), so the right edge lies at 1920 and the lower edge at 1080.
    /// </summary>
    public Rect bounds = new(0, 0, 1920, 1080);

    public virtual void Show() => throw new NotImplementedException();
}

public class RelativeImage : DisplayImage
{
    public bool isRelative = true;
    public TextAnchor relativeTo;

    public void ShowRelative(Rect windowRect) => throw new NotImplementedException();
}
