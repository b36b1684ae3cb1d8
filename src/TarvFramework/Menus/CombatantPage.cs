using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// Which members of the group a menu page is about: those who fight, those who don't, or both. Stored data contains this enum's numeric values, so
/// they must not change.
/// </summary>
public enum GroupMenuCombatantScope { Battle = 0, NonBattle = 1, Both = 2 }

/// <summary>A page that describes a combatant with a title and some HUD elements, for example in the bestiary.</summary>
public class CombatantPage : BaseData
{
    public bool useTitle;

    /// <summary>The title, in each language. "%n" is the combatant's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the page shows the elements of a combatant HUD, instead of <see cref="statusElement"/>.</summary>
    public bool useHUD;

    /// <summary>
    /// The combatant HUD whose elements the page shows; used only if <see cref="useHUD"/> is true.
    /// The HUD's GUI box and conditions are ignored.
    /// </summary>
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] statusElement = [];

    public string GetTitle(Combatant? combatant) =>
        useTitle && combatant != null ? combatant.Faction.ReplaceFactionTexts(title.Spoken().Fill(("%n", combatant.GetName()))) : "";

    public HUDStatus[] GetHUDElements() => useHUD ? ElementsOf(hudID) : statusElement;

    /// <summary>Returns the elements of a combatant HUD. The result is empty if the HUD isn't about combatants.</summary>
    internal static HUDStatus[] ElementsOf(int hudID) => Tarv.HUDs.Get(hudID).settings is CombatantHUDSetting display ? display.element : [];

    // With null as the combatant, the next two methods leave the page empty.

    public DialogueContent GetCombatantPage(IChoice parent, Combatant? combatant, IPortrait? portrait = null)
    {
        var content = new DialogueContent("", controller: parent);
        UpdateCombatantPage(content, combatant, portrait);
        return content;
    }

    public void UpdateCombatantPage(DialogueContent content, Combatant? combatant, IPortrait? portrait = null)
    {
        content.Update("", GetTitle(combatant), speakerPortrait: portrait);
        content.Data = combatant == null ? null : new CombatantHUDWrapper(combatant, GetHUDElements());
    }

    /// <summary>
    /// Returns a page with one choice for each member of the combatant's group whom <paramref name="scope"/> includes, except hidden
    /// members. For <see cref="MenuCombatantScope.Current"/>, the page describes only the given combatant and has no choices.
    /// </summary>
    /// <param name="showChoiceIcon">Whether an icon always marks the given combatant. Otherwise an icon appears only while the
    /// player can choose a member, and marks the selected one.</param>
    public DialogueContent GetCombatantPage(
        IChoice parent, Combatant? combatant, MenuCombatantScope scope, bool isButton, bool showChoiceIcon, CustomChoiceSkin? customSkin)
    {
        var content = new DialogueContent("", controller: parent);
        UpdateCombatantPage(content, combatant, scope, isButton, showChoiceIcon, customSkin);
        return content;
    }

    public void UpdateCombatantPage(
        DialogueContent content, Combatant? combatant, MenuCombatantScope scope, bool isButton, bool showChoiceIcon, CustomChoiceSkin? customSkin)
    {
        if (scope == MenuCombatantScope.Current || combatant == null)
        {
            UpdateCombatantPage(content, combatant);
            return;
        }
        List<Combatant> members = [];
        combatant.Group.GetMembers(scope, members);
        members.RemoveAll(combatant.Group.IsHiddenMember);
        var elements = GetHUDElements();
        var name = members is [var first, ..] ? GetTitle(first) : useTitle ? title.Spoken() : "";
        content.Update("", name, [.. members.Select(MakeChoice)], Math.Max(0, showChoiceIcon ? members.IndexOf(combatant) : content.Selection));
        (content.Data, content.DisabledChoiceIcon) = (null, showChoiceIcon);

        ChoiceContent MakeChoice(Combatant member)
        {
            var choice = new ChoiceContent { data = new CombatantHUDWrapper(member, elements), isButton = isButton, isTooltip = true };
            customSkin?.SetSkin(choice);
            return choice;
        }
    }

    public BestiaryHUDContent GetBestiaryPage(IChoice parent, Combatant? combatant, int portraitType, bool showOkCancel) =>
        new(combatant, GetTitle(combatant), combatant == null ? -1 : portraitType, parent, ElementsFor(combatant), showOkCancel);

    /// <summary>Makes the existing content show this page about the given combatant.</summary>
    public void UpdateBestiaryPage(BestiaryHUDContent content, IChoice parent, Combatant? combatant, int portraitType) =>
        content.Update(combatant, GetTitle(combatant), combatant == null ? -1 : portraitType, parent, ElementsFor(combatant));

    private List<HUDStatus> ElementsFor(Combatant? combatant) => combatant == null ? [] : [.. GetHUDElements()];
}

/// <summary>Pages about a combatant, and the keys that turn them.</summary>
public class BaseCombatantInformationDisplay : BaseData
{
    [OldInlineIf("usePageKeys")] public PageKeys pageKeys = new();
    public CombatantPage[] page = [new()];

    public virtual DialogueContent GetPage(IChoice parent, Combatant? combatant, int pageIndex) => PageAt(pageIndex).GetCombatantPage(parent, combatant);

    /// <summary>Changes <paramref name="content"/> so that it shows the page with this index for the given combatant.</summary>
    public virtual void UpdatePage(DialogueContent content, Combatant? combatant, int pageIndex) => PageAt(pageIndex).UpdateCombatantPage(content, combatant);

    public BestiaryHUDContent GetBestiaryPage(IChoice parent, Combatant? combatant, int portraitType, int pageIndex, bool showOKCancel) =>
        PageAt(pageIndex).GetBestiaryPage(parent, combatant, portraitType, showOKCancel);

    public void UpdateBestiaryPage(BestiaryHUDContent content, IChoice parent, Combatant? combatant, int portraitType, int pageIndex) =>
        PageAt(pageIndex).UpdateBestiaryPage(content, parent, combatant, portraitType);

    /// <summary>Returns the page with this index, or an empty page if there is none.</summary>
    private protected CombatantPage PageAt(int index) => index < page.Length ? page[index] : new();
}

/// <summary>Pages about a combatant or several members of a group, in their own GUI box.</summary>
public class CombatantInformationDisplay : BaseCombatantInformationDisplay
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// The combatants whom the pages describe: only the menu's combatant, the members of the group who fight, or all members.
    /// </summary>
    public MenuCombatantScope scope;

    /// <summary>Whether each member on the page looks like a button; used only if <see cref="scope"/> allows several members.</summary>
    public bool isButton;

    /// <summary>
    /// Whether an icon marks the combatant for whom the menu is open; used only if <see cref="scope"/> allows several members.
    /// </summary>
    public bool showChoiceIcon;
    public CustomChoiceSkin customSkin = new();

    public override DialogueContent GetPage(IChoice parent, Combatant? combatant, int pageIndex) =>
        PageAt(pageIndex).GetCombatantPage(parent, combatant, scope, isButton, showChoiceIcon, customSkin);

    public override void UpdatePage(DialogueContent content, Combatant? combatant, int pageIndex) =>
        PageAt(pageIndex).UpdateCombatantPage(content, combatant, scope, isButton, showChoiceIcon, customSkin);
}

/// <summary>The look of the buttons with which the player chooses a combatant.</summary>
public class CombatantChoiceLayout : BaseData
{
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>Whether each combatant's button also shows HUD elements, for example a health bar.</summary>
    public bool addHUDElements;

    /// <summary>
    /// Whether each button shows the elements of a combatant HUD, instead of <see cref="informationElement"/>;
    /// used only if <see cref="addHUDElements"/> is true.
    /// </summary>
    public bool useHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] informationElement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("complex", out bool complex))
            return;
        addHUDElements = complex;
        // In older data, HUD elements replaced the button's usual content. That content is switched
        // off here, so that the button looks as before.
        if (complex)
            contentLayout = new() { type = ContentLayoutType.None, infoType = ContentLayoutInfoType.None };
    }

    /// <summary>
    /// Corrects the percentages at which the bars change their look: the first has to be 100, and none can be
    /// higher than the one before it. Called by editors.
    /// </summary>
    public void CheckBars()
    {
        foreach (var element in informationElement)
            (element.type switch
            {
                HUDStatusType.StatusValue => element.status?.bar,
                HUDStatusType.Timebar => element.timebar?.bar,
                HUDStatusType.CastTime => element.castTime?.bar,
                HUDStatusType.InventorySpace => element.invSpace?.bar,
                _ => null,
            })?.CheckImages();
    }

    public ChoiceContent GetChoiceContent(Combatant combatant)
    {
        var choice = contentLayout.GetChoiceContent((IContentSimple)combatant) ?? new();
        if (addHUDElements)
            choice.data = new CombatantHUDWrapper(combatant, GetStatusElements());
        return choice;
    }

    /// <summary>
    /// Returns the HUD elements that a combatant's button shows. The result is empty if <see cref="addHUDElements"/> is false.
    /// </summary>
    public HUDStatus[] GetStatusElements() => !addHUDElements ? [] : useHUD ? CombatantPage.ElementsOf(hudID) : informationElement;
}

/// <summary>A page with information about the game.</summary>
public class InformationPage : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Whether the page is updated regularly, for texts that change without any event, such as the play time.</summary>
    public bool autoUpdate;

    /// <summary>Seconds between two updates of the page; used only if <see cref="autoUpdate"/> is true.</summary>
    public float updateInterval = 1;

    /// <summary>Whether the page shows the elements of an information HUD, instead of <see cref="informationElement"/>.</summary>
    public bool useHUD;

    /// <summary>
    /// The information HUD whose elements the page shows; used only if <see cref="useHUD"/> is true.
    /// The HUD's GUI box and conditions are ignored.
    /// </summary>
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDText[] informationElement = [];

    /// <summary>
    /// Returns the page's own elements. If <see cref="useHUD"/> is true, returns those of the chosen HUD instead. The
    /// result is empty if that HUD isn't an information HUD.
    /// </summary>
    public HUDText[] GetHUDElements() =>
        !useHUD ? informationElement : Tarv.HUDs.Get(hudID).settings is InformationHUDSetting display ? display.element : [];

    public InformationHUDContent GetContent(IChoice parent)
    {
        var content = new InformationHUDContent(GetHUDElements()) { ControlInterface = parent };
        content.SetName(useTitle ? title.Spoken() : "");
        if (autoUpdate)
            content.SetAutoUpdate(updateInterval);
        return content;
    }
}

/// <summary>Pages with information about the game, in their own GUI box.</summary>
public class InformationDisplay : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    [OldInlineIf("usePageKeys")] public PageKeys pageKeys = new();
    public InformationPage[] page = [new()];

    /// <summary>Returns the page with this index, or an empty page if there is none.</summary>
    internal InformationPage PageAt(int index) => index < page.Length ? page[index] : new();
}
