using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How strong a combatant's attacks are, for the kinds of an attribute.</summary>
public class AtkAttrHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int id;

    /// <summary>Shows the name of the whole attribute, not its kinds with their values.</summary>
    public bool groupInfo;

    /// <summary>Which value is shown during a preview: the current or the previewed one.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the previewed value alternate during a preview.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Shows all kinds of the attribute, not only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>How far each kind stands from the one before.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Kinds that show nothing leave a gap; otherwise the next one moves up.</summary>
    public bool keepListPosition;

    // Only kinds with such values are shown.

    /// <summary>Shows only kinds whose value stands as <see cref="listCheck"/> says to <see cref="listValue"/>.</summary>
    public bool checkAttributeValue;

    /// <summary>How a value must stand to <see cref="listValue"/> to be shown.</summary>
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The kind that is shown, by its place among the attribute's kinds.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>Whether a preview that leaves the value unchanged shows the menu settings' text for that, instead of the value.</summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>Whether a preview that leaves the value unchanged shows the menu settings' text for that, instead of the change.</summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// What is written, in each language: "%n", "%d", "%i" are the kind's name, description and icon, "%" its value, "%c" the
    /// previewed change.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        var (setting, preview) = (Tarv.AttackAttributes.Get(id), Tarv.MenuSettings.preview);
        if (groupInfo)
            return AttributeLabels.CreateGroup(text, enableTooltip, setting, box, bounds);
        var learned = isBestiary && combatant.Bestiary is { IsComplete: false, Status: { } known } ? known.AttackAttribute[setting.RealID] : null;
        var shown = ShownAttribute.Of(setting, combatant.Status.GetAttackAttribute(setting.RealID), learned, Tarv.GameSettings.bestiary.attackAttributeText,
            preview.atkAttrUseNoChangeValueText ? preview.atkAttrNoChangeValueText : null,
            preview.atkAttrUseNoChangeChangeText ? preview.atkAttrNoChangeChangeText : null);
        return AttributeLabels.Create(Look, shown, box, combatant.Status.Preview != null, bounds);
    }

    private AttributeLook Look => new(
        enableTooltip, origin, usePreviewBlink, previewPositiveFormat, previewNegativeFormat, list ? null : id2, off, setSize ? size : null,
        keepListPosition, checkAttributeValue ? value => ValueHelper.CheckVariableValue(value, listValue, listValue2, listCheck) : null,
        previewUseNoChangeValueText, previewUseNoChangeChangeText, valueFormat, changeFormat, text);
}

/// <summary>How much of each kind of attack reaches a combatant.</summary>
public class DefAttrHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;

    /// <summary>Shows the name of the whole attribute, not its kinds with their values.</summary>
    public bool groupInfo;

    /// <summary>Which value is shown during a preview: the current or the previewed one.</summary>
    public HUDStatusOrigin origin;

    /// <summary>Whether the current and the previewed value alternate during a preview.</summary>
    public bool usePreviewBlink = true;
    public TextFormat previewPositiveFormat = new();
    public TextFormat previewNegativeFormat = new();

    /// <summary>Shows all kinds of the attribute, not only <see cref="id2"/>.</summary>
    public bool list;

    /// <summary>How far each kind stands from the one before.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>Kinds that show nothing leave a gap; otherwise the next one moves up.</summary>
    public bool keepListPosition;

    // Only kinds with such values are shown.

    /// <summary>Shows only kinds whose value stands as <see cref="listCheck"/> says to <see cref="listValue"/>.</summary>
    public bool checkAttributeValue;

    /// <summary>How a value must stand to <see cref="listValue"/> to be shown.</summary>
    public VariableValueCheck listCheck;
    public float listValue;
    public float listValue2;

    /// <summary>The kind that is shown, by its place among the attribute's kinds.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(id))] public int id2;

    /// <summary>Whether a preview that leaves the value unchanged shows the menu settings' text for that, instead of the value.</summary>
    public bool previewUseNoChangeValueText = true;

    /// <summary>Whether a preview that leaves the value unchanged shows the menu settings' text for that, instead of the change.</summary>
    public bool previewUseNoChangeChangeText = true;

    /// <summary>How the number is written: "0" without decimals, "0.0" with one.</summary>
    public string valueFormat = "0";
    public string changeFormat = "0";

    /// <summary>
    /// What is written, in each language: "%n", "%d", "%i" are the kind's name, description and icon, "%" its value, "%c" the
    /// previewed change.
    /// </summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        var (setting, preview) = (Tarv.DefenceAttributes.Get(id), Tarv.MenuSettings.preview);
        if (groupInfo)
            return AttributeLabels.CreateGroup(text, enableTooltip, setting, box, bounds);
        var learned = isBestiary && combatant.Bestiary is { IsComplete: false, Status: { } known } ? known.DefenceAttribute[setting.RealID] : null;
        var shown = ShownAttribute.Of(setting, combatant.Status.GetDefenceAttribute(setting.RealID), learned, Tarv.GameSettings.bestiary.defenceAttributeText,
            preview.defAttrUseNoChangeValueText ? preview.defAttrNoChangeValueText : null,
            preview.defAttrUseNoChangeChangeText ? preview.defAttrNoChangeChangeText : null);
        return AttributeLabels.Create(Look, shown, box, combatant.Status.Preview != null, bounds);
    }

    private AttributeLook Look => new(
        enableTooltip, origin, usePreviewBlink, previewPositiveFormat, previewNegativeFormat, list ? null : id2, off, setSize ? size : null,
        keepListPosition, checkAttributeValue ? value => ValueHelper.CheckVariableValue(value, listValue, listValue2, listCheck) : null,
        previewUseNoChangeValueText, previewUseNoChangeChangeText, valueFormat, changeFormat, text);
}

/// <summary>Of which kind of a defence attribute a combatant is.</summary>
public class DefIDHUD : BaseData
{
    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>The tooltip explains the whole attribute, not the kind of it.</summary>
    public bool useBaseTooltip;

    /// <summary>Shows all defence attributes, not only <see cref="id"/>.</summary>
    public bool list = true;

    /// <summary>How far each attribute stands from the one before.</summary>
    public Vector2 off = new(0, 30);
    public bool setSize;
    public Vector2 size = new(100, 20);

    /// <summary>The one that is shown; only without <see cref="list"/>.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int id;
    public HUDStatusOrigin origin;
    public bool usePreviewBlink = true;

    /// <summary>How the text looks while a preview would make the combatant of another kind.</summary>
    public TextFormat previewFormat = new();

    /// <summary>What is written, in each language: "%n", "%d", "%i" are the kind's name, description and icon.</summary>
    public StatusTextHUD text = new();

    /// <param name="isBestiary">Whether to hide what the player doesn't know yet.</param>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, bool isBestiary, Rect bounds)
    {
        List<BaseLabel> labels = [];
        if (!list)
            Add(labels, box, combatant, id, isBestiary, bounds);
        for (var i = 0; list && i < Tarv.DefenceAttributes.Count; i++)
            Add(labels, box, combatant, i, isBestiary, new(off * i, setSize ? size : bounds.Size));
        return labels;
    }

    private void Add(List<BaseLabel> labels, GUIBox box, Combatant combatant, int attribute, bool isBestiary, Rect bounds)
    {
        var group = Tarv.DefenceAttributes.Get(attribute);
        var held = combatant.Status.GetDefenceAttributeID(group.RealID);
        var (now, next) = (held.GetID(), held.GetPreviewID());
        if (origin.ShowsPreview(usePreviewBlink, combatant.Status.Preview != null, now == next) is not { } isPreview)
            return;
        var kind = Tarv.DefenceAttributes.Get(group.RealID, isPreview ? next : now);
        var isKnown = !isBestiary || combatant.Bestiary is not { IsComplete: false, Status: { } known } || known.DefAttrID[group.RealID];
        var written = text.text.Spoken().FillContent(group, "a");
        written = isKnown ? written.FillContent(kind) : written.Fill(("%n", Tarv.GameSettings.bestiary.defenceAttributeIDText.Spoken()), ("%d", ""), ("%i", ""));
        var tooltip = !enableTooltip ? null : useBaseTooltip ? group : isKnown ? kind : (IContentSimple?)null;
        labels.AddRange(AttributeLabels.Explained(tooltip, text.Lay(written, box, bounds, isPreview && next != now ? previewFormat : null)));
    }
}
