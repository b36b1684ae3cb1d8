using System;
using System.Collections.Generic;
using System.Globalization;
using Halden;

namespace TarvFramework;

/// <summary>
/// Selects the object whose values are shown: the player, a member of the player's group, an object that is searched for,
/// or a given object.
/// </summary>
public enum UIContentOrigin { Player = 0, Member = 1, FindObject = 2, GivenObject = 3 }

/// <summary>The variables that a text can show: those of the game, of the shown object, or of another object.</summary>
public enum UIVariableOrigin { Global = 0, ContentObject = 1, Object = 2 }

public enum UINumberOrigin { StatusValue = 0, AttackAttribute = 1, DefenceAttribute = 2 }

/// <summary>Base class of components that keep a text or slider on the canvas up to date with an object, for example with a combatant.</summary>
public abstract class UpdateUI : Script
{
    /// <summary>Seconds between two updates of the text or slider; 0 to update it every frame.</summary>
    public float updateTime;
    public UIContentOrigin contentOrigin;

    /// <summary>
    /// The index of the shown member in the player's group; 0 for the leader. Used only if <see cref="contentOrigin"/> is "Member".
    /// </summary>
    public int memberIndex;

    /// <summary>
    /// How to find the shown object, starting from this component's object; used only if <see cref="contentOrigin"/> is "FindObject".
    /// </summary>
    public FindObjectSetting findObject = new();

    /// <summary>The object whose values are shown; used only if <see cref="contentOrigin"/> is "GivenObject".</summary>
    public WorldObject? contentObject;

    /// <summary>Whether to keep checking which object has to be shown. Otherwise the first object that is found stays.</summary>
    public bool updateObject;

    /// <summary>
    /// Seconds between two searches for the shown object; 0 to search every frame. Used only if <see cref="updateObject"/> is true.
    /// </summary>
    public float objectUpdateTime;

    private RefreshTimer valueTimer, objectTimer;

    protected override void EveryFrame()
    {
        if (updateObject && objectTimer.IsDue(objectUpdateTime))
            UpdateObject();
        if (valueTimer.IsDue(updateTime))
            UpdateValue();
    }

    /// <summary>Searches for the shown object again. Events of the canvas can call this too.</summary>
    public abstract void UpdateObject();

    private protected abstract void UpdateValue();
}

/// <summary>Decides when a text or slider is due for its next update. Keeps running while the game is paused.</summary>
internal struct RefreshTimer
{
    private float left;

    /// <summary>Returns whether the next update is due. Has to be called once per frame, since each call counts the time down.</summary>
    /// <param name="interval">Seconds between two updates; 0 for an update every frame.</param>
    public bool IsDue(float interval)
    {
        if (left > 0)
        {
            left -= Tarv.Core.GUITimeDelta;
            return false;
        }
        left = interval;
        return true;
    }
}

/// <summary>
/// Keeps text on the canvas up to date: replaces the codes in the text with the current values of an object, for example of a combatant.
/// </summary>
[MenuPath("Tarv Framework/UI/Update UI Text")]
public class UpdateUIText : UpdateUI
{
    public CanvasText? textComponent;

    /// <summary>
    /// The text that is shown. Codes in it are replaced: "%n" and "%d" with the name and description of the
    /// shown object, "%tn" and "%td" with those of its type.
    /// </summary>
    /// <remarks>For combatants, "%sv0%" shows the first status value. "%atkattr0%1%" and "%defattr0%1%" show the second sub-attribute of
    /// the first attack or defence attribute. To show another value, put ".base", ".preview", ".min" or ".max" before the first number, for
    /// example "%sv.base0%". With ".min" and ".max", attributes need no second number: "%atkattr.max0%".</remarks>
    public string text = "";

    /// <summary>
    /// The owner of the variables that the text can show: the game, the shown object, or the object
    /// of <see cref="objectVariablesComponent"/>.
    /// </summary>
    public UIVariableOrigin variableOrigin;
    public ObjectVariablesComponent? objectVariablesComponent;

    private IContent? content;

    /// <summary>The variables that the text can show; null if the object has none.</summary>
    private VariableHandler? handler;

    public override void UpdateObject() => content = GetContent();

    private protected override void UpdateValue() => UpdateText();

    /// <summary>Writes the current values into the text. Events of the canvas can call this too.</summary>
    public void UpdateText()
    {
        if (!textComponent.IsAlive())
            return;
        if (content == null)
            UpdateObject();
        textComponent.Text = TextHelper.ReplaceSpecials(Fill(text), handler);
    }

    #region Finding the object and its variables

    private IContent? GetContent()
    {
        switch (contentOrigin)
        {
            case UIContentOrigin.Player or UIContentOrigin.Member:
                var group = Tarv.Game.ActiveGroup;
                var member = contentOrigin == UIContentOrigin.Player ? group.Leader : group.MemberAt(memberIndex);
                UpdateVariableHandler(member?.SpawnedObject);
                return member;
            case UIContentOrigin.FindObject:
                foreach (var found in findObject.Find(WorldObject))
                    if (ComponentHelper.GetContent(found) is { } shown)
                    {
                        UpdateVariableHandler(found);
                        return shown;
                    }
                break;
            case UIContentOrigin.GivenObject when contentObject.IsAlive():
                UpdateVariableHandler(contentObject);
                return ComponentHelper.GetContent(contentObject);
        }
        UpdateVariableHandler(null);
        return null;
    }

    private void UpdateVariableHandler(WorldObject? obj) => handler = variableOrigin switch
    {
        UIVariableOrigin.Global => Tarv.Game.Variables,
        UIVariableOrigin.ContentObject => obj.Alive()?.Get<ObjectVariablesComponent>()?.GetHandler(),
        _ => objectVariablesComponent.Alive()?.GetHandler(),
    };

    #endregion

    #region Codes in the text

    private string Fill(string template)
    {
        if (!template.Contains('%'))
            return template;
        if (content is Combatant { Status: var status })
        {
            foreach (var (code, read) in values)
                template = FillNumbered(template, code, false, (id, _) => id < Tarv.StatusValues.Count ? $"{read(status[id])}" : null);
            template = FillAttributes(template, "%atkattr", Tarv.AttackAttributes.Count, status.GetAttackAttribute);
            template = FillAttributes(template, "%defattr", Tarv.DefenceAttributes.Count, status.GetDefenceAttribute);
        }
        var type = content?.GetTypeContent();
        return template.Fill(("%n", content?.GetName() ?? ""), ("%d", content?.GetDescription() ?? ""),
            ("%tn", type?.GetName() ?? ""), ("%td", type?.GetDescription() ?? ""));
    }

    // Longer codes come first, for example "%sv.max" before "%sv". If "%sv" were replaced first, the
    // beginning of "%sv.max" would be replaced too.

    private static readonly (string Code, Func<StatusValue, int> Read)[] values =
    [
        ("%sv.base", static value => value.GetBaseValue()), ("%sv.min", static value => value.GetMinValue()),
        ("%sv.max", static value => value.GetMaxValue()), ("%sv.display", static value => value.GetDisplayValue()),
        ("%sv.previewmax", static value => value.GetPreviewMaxValue()), ("%sv.preview", static value => value.GetPreviewValue(false)),
        ("%sv", static value => value.GetValue()),
    ];

    private static readonly (string Code, bool HasKind, Func<AttributeValues, int, float> Read)[] attributes =
    [
        (".min", false, static (attribute, _) => attribute.GetMinValue()), (".max", false, static (attribute, _) => attribute.GetMaxValue()),
        (".base", true, static (attribute, kind) => attribute.GetBaseValue(kind)), (".start", true, static (attribute, kind) => attribute.GetStartValue(kind)),
        (".preview", true, static (attribute, kind) => attribute.GetPreviewValue(kind)), ("", true, static (attribute, kind) => attribute.GetValue(kind)),
    ];

    private static string FillAttributes(string template, string code, int count, Func<int, AttributeValues> find)
    {
        if (!template.Contains(code))
            return template;
        foreach (var (form, hasKind, read) in attributes)
            template = FillNumbered(template, code + form, hasKind, (id, kind) =>
                id < count && find(id) is var found && kind < found.Count ? Culture.Text(read(found, kind)) : null);
        return template;
    }

    /// <summary>
    /// Replaces a code that is followed by one or two numbers, each with a percent sign at its end, for example "%sv3%" or "%atkattr1%2%".
    /// </summary>
    /// <param name="read">Returns the text that belongs to the numbers after the code. If it returns null because a
    /// number is too high, the code stays in the text.</param>
    private static string FillNumbered(string template, string code, bool hasSecond, Func<int, int, string?> read)
    {
        for (var at = 0; (at = template.IndexOf(code, at, StringComparison.Ordinal)) >= 0;)
        {
            var (end, second) = (at + code.Length, 0);
            if (!ReadNumber(template, ref end, out var first) || hasSecond && !ReadNumber(template, ref end, out second))
            {
                TextHelper.ReportWrongUse(template[at..end]);
                return template;
            }
            var value = read(first, second) ?? template[at..end];
            template = string.Concat(template.AsSpan(0, at), value, template.AsSpan(end));
            at += value.Length;
        }
        return template;
    }

    private static bool ReadNumber(string template, ref int at, out int number)
    {
        var end = template.IndexOf('%', at);
        if (!int.TryParse(template.AsSpan(at, Math.Max(end - at, 0)), NumberStyles.None, CultureInfo.InvariantCulture, out number))
            return false;
        at = end + 1;
        return true;
    }

    #endregion
}

/// <summary>Keeps a slider on the canvas up to date with a status value or attribute of a combatant.</summary>
[MenuPath("Tarv Framework/UI/Update UI Slider")]
public class UpdateUISlider : UpdateUI
{
    public CanvasSlider? sliderComponent;
    public UINumberOrigin valueOrigin;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusValueID;

    /// <summary>The index of the shown attribute: an attack or defence attribute, depending on <see cref="valueOrigin"/>.</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(valueOrigin))] public int attributeID;

    /// <summary>The index of the shown sub-attribute of <see cref="attributeID"/>, such as "Fire" of "Element".</summary>
    [TarvEditorInfo(TarvDataType.None, itemFieldName = nameof(valueOrigin), idFieldName = nameof(attributeID))] public int subAttributeID;

    private Combatant? combatant;

    public override void UpdateObject() => combatant = GetCombatant();

    private protected override void UpdateValue() => UpdateSlider();

    /// <summary>Moves the slider to the current value. Events of the canvas can call this too.</summary>
    public void UpdateSlider()
    {
        if (!sliderComponent.IsAlive())
            return;
        if (combatant == null)
            UpdateObject();
        (sliderComponent.Min, sliderComponent.Max, sliderComponent.Value) = combatant == null ? default : Read(combatant.Status);
    }

    private (float Min, float Max, float Value) Read(CombatantStatus status)
    {
        if (valueOrigin == UINumberOrigin.StatusValue)
        {
            var value = status[statusValueID];
            return (value.GetMinValue(), value.GetMaxValue(), value.GetDisplayValue());
        }
        AttributeValues attribute = valueOrigin == UINumberOrigin.AttackAttribute ? status.GetAttackAttribute(attributeID) : status.GetDefenceAttribute(attributeID);
        return (attribute.GetMinValue(), attribute.GetMaxValue(), attribute.GetValue(subAttributeID));
    }

    private Combatant? GetCombatant() => contentOrigin switch
    {
        UIContentOrigin.Player => Tarv.Game.ActiveGroup.Leader,
        UIContentOrigin.Member => Tarv.Game.ActiveGroup.MemberAt(memberIndex),
        UIContentOrigin.FindObject => ComponentHelper.GetFirstCombatant(findObject.Find(WorldObject)),
        _ => ComponentHelper.GetCombatant(contentObject),
    };
}
