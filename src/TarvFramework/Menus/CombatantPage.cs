using System;
using System.Collections.Generic;
using System.Linq;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>Which list of the group part is followed. Stored by number.</summary>
public enum GroupMenuCombatantScope { Battle = 0, NonBattle = 1, Both = 2 }

/// <summary>A page about a combatant.</summary>
public class CombatantPage : BaseData
{
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is the combatant's name.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The page shows what a combatant HUD shows, not <see cref="statusElement"/>.</summary>
    public bool useHUD;

    /// <summary>The combatant HUD whose elements are shown; only with <see cref="useHUD"/>. Its GUI box and conditions don't matter here.</summary>
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] statusElement = [];

    public string GetTitle(Combatant? combatant) =>
        useTitle && combatant != null ? combatant.Faction.ReplaceFactionTexts(title.Spoken().Fill(("%n", combatant.GetName()))) : "";

    public HUDStatus[] GetHUDElements() => useHUD ? ElementsOf(hudID) : statusElement;

    /// <summary>Only displays of combatants have any.</summary>
    internal static HUDStatus[] ElementsOf(int hudID) => Tarv.HUDs.Get(hudID).settings is CombatantHUDSetting display ? display.element : [];

    // Without a combatant each page is empty.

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

    /// <summary>A choice for each member of the combatant's group that the player may see.</summary>
    /// <param name="showChoiceIcon">Marks the combatant, also while nothing can be chosen.</param>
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

    /// <summary>Shows this page in the place of another.</summary>
    public void UpdateBestiaryPage(BestiaryHUDContent content, IChoice parent, Combatant? combatant, int portraitType) =>
        content.Update(combatant, GetTitle(combatant), combatant == null ? -1 : portraitType, parent, ElementsFor(combatant));

    private List<HUDStatus> ElementsFor(Combatant? combatant) => combatant == null ? [] : [.. GetHUDElements()];
}

/// <summary>Pages about a combatant, and the keys that turn them.</summary>
public class BaseCombatantInformationDisplay : BaseData
{
    public PageKeys pageKeys = new();
    public CombatantPage[] page = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<bool>("usePageKeys"))
            pageKeys.SetData(data);
    }

    public virtual DialogueContent GetPage(IChoice parent, Combatant? combatant, int pageIndex) => PageAt(pageIndex).GetCombatantPage(parent, combatant);

    /// <summary>Shows another page, or another combatant, in the place of what is there.</summary>
    public virtual void UpdatePage(DialogueContent content, Combatant? combatant, int pageIndex) => PageAt(pageIndex).UpdateCombatantPage(content, combatant);

    public BestiaryHUDContent GetBestiaryPage(IChoice parent, Combatant? combatant, int portraitType, int pageIndex, bool showOKCancel) =>
        PageAt(pageIndex).GetBestiaryPage(parent, combatant, portraitType, showOKCancel);

    public void UpdateBestiaryPage(BestiaryHUDContent content, IChoice parent, Combatant? combatant, int portraitType, int pageIndex) =>
        PageAt(pageIndex).UpdateBestiaryPage(content, parent, combatant, portraitType);

    /// <summary>An empty one beyond the last.</summary>
    private protected CombatantPage PageAt(int index) => index < page.Length ? page[index] : new();
}

/// <summary>The same in a box of its own, for one combatant or for all of a group.</summary>
public class CombatantInformationDisplay : BaseCombatantInformationDisplay
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the pages tell about the menu's combatant, those who fight in his group, or all members.</summary>
    public MenuCombatantScope scope;

    /// <summary>Each member's page is a button; only where several are shown.</summary>
    public bool isButton;

    /// <summary>An icon marks the combatant for whom the menu is open.</summary>
    public bool showChoiceIcon;
    public CustomChoiceSkin customSkin = new();

    public override DialogueContent GetPage(IChoice parent, Combatant? combatant, int pageIndex) =>
        PageAt(pageIndex).GetCombatantPage(parent, combatant, scope, isButton, showChoiceIcon, customSkin);

    public override void UpdatePage(DialogueContent content, Combatant? combatant, int pageIndex) =>
        PageAt(pageIndex).UpdateCombatantPage(content, combatant, scope, isButton, showChoiceIcon, customSkin);
}

/// <summary>Makes a button of a combatant.</summary>
public class CombatantChoiceLayout : BaseData
{
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };

    /// <summary>The button also shows elements of a HUD, as a bar for the health.</summary>
    public bool addHUDElements;

    /// <summary>The added elements are those of a combatant HUD of the project, not written here; only with <see cref="addHUDElements"/>.</summary>
    public bool useHUD;
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDStatus[] informationElement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("complex", out bool complex))
            return;
        addHUDElements = complex;
        // The elements did the drawing.
        if (complex)
            contentLayout = new() { type = ContentLayoutType.None, infoType = ContentLayoutInfoType.None };
    }

    /// <summary>For editors: puts the steps of all bars in order.</summary>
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

    /// <summary>Those that the button draws; only displays of combatants have any.</summary>
    public HUDStatus[] GetStatusElements() => !addHUDElements ? [] : useHUD ? CombatantPage.ElementsOf(hudID) : informationElement;
}

/// <summary>A page about the game.</summary>
public class InformationPage : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>The page is written anew from time to time, for texts that change by themselves, like the play time.</summary>
    public bool autoUpdate;

    /// <summary>Seconds until the page is written anew; only with <see cref="autoUpdate"/>.</summary>
    public float updateInterval = 1;

    /// <summary>The page shows what an information HUD shows, not elements of its own.</summary>
    public bool useHUD;

    /// <summary>The information HUD whose elements are shown; only with <see cref="useHUD"/>. Its GUI box and conditions don't matter here.</summary>
    [TarvEditorInfo(TarvDataType.HUD)] public int hudID;
    public HUDText[] informationElement = [];

    /// <summary>Only information displays have any.</summary>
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

/// <summary>Pages about the game in a box of their own.</summary>
public class InformationDisplay : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public PageKeys pageKeys = new();
    public InformationPage[] page = [new()];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Contains<bool>("usePageKeys"))
            pageKeys.SetData(data);
    }

    /// <summary>An empty one beyond the last.</summary>
    internal InformationPage PageAt(int index) => index < page.Length ? page[index] : new();
}
