using System;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>A list of research items for a combatant, also known as a tech tree.</summary>
public class ResearchTreeSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;

    /// <summary>Whether the combatant loses the research tree once everything in it is complete.</summary>
    public bool autoRemove;

    /// <summary>
    /// Whether a notice tells the player when the completed tree is removed; used only if <see cref="autoRemove"/> is true.
    /// </summary>
    public bool removeShowNotification = true;
    public bool removeShowConsole = true;

    /// <summary>Whether only <see cref="researchLimit"/> items can be researched at the same time.</summary>
    public bool limitResearch = true;

    /// <summary>Whether the limit counts running research in all of the combatant's trees, instead of only in this one.</summary>
    public bool globalLimit = true;
    public int researchLimit = 1;
    [OldName("usePortrait")] public TypeImagePortrait[] portrait = [];

    /// <summary>Whether the research tree has its own notices, instead of those in the inventory settings.</summary>
    public bool ownNotifications;
    public ResearchTreeNotification? researchTreeAdded;
    public ResearchTreeNotification? researchTreeRemoved;
    public ResearchItemNotification? researchStarted;
    public ResearchItemNotification? researchCanceled;
    public ResearchItemNotification? researchFinished;
    public bool ownConsoleTexts;
    public ConsoleTextLearning? consoleAddTree;
    public ConsoleTextLearning? consoleRemoveTree;
    public ConsoleTextResearchItem? consoleStartResearch;
    public ConsoleTextResearchItem? consoleCancelResearch;
    public ConsoleTextResearchItem? consoleFinishResearch;

    /// <summary>What can be researched in the tree. Saved games refer to the items by their positions in this list.</summary>
    public ResearchItemSetting[] item = [];

    public ResearchTreeSetting() { }

    public ResearchTreeSetting(string name) : base(name) { }

    protected override string IconWord => "researchtree";

    public int TypeID => researchTypeID;

    public IContentSimple? GetTypeContent() => Tarv.ResearchTypes.Get(researchTypeID);

    public string GetInfo(Combatant? combatant) => "";

    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);

    #region Notices and console texts

    private static InventoryNotificationSettings Notifications => Tarv.InventorySettings.notifications;

    private static ConsoleSettings Console => Tarv.ConsoleSettings;

    public void ShowTreeAdded(Combatant user, ResearchTree tree, bool showNotification, bool showConsole) => Show(
        user, tree, showNotification ? OwnOrDefault.Of(ownNotifications, researchTreeAdded, Notifications.researchTreeAdded) : null,
        showConsole ? OwnOrDefault.Of(ownConsoleTexts, consoleAddTree, Console.addResearchTree) : null);

    public void ShowTreeRemoved(Combatant user, ResearchTree tree, bool showNotification, bool showConsole) => Show(
        user, tree, showNotification ? OwnOrDefault.Of(ownNotifications, researchTreeRemoved, Notifications.researchTreeRemoved) : null,
        showConsole ? OwnOrDefault.Of(ownConsoleTexts, consoleRemoveTree, Console.removeResearchTree) : null);

    private void Show(Combatant user, ResearchTree tree, ResearchTreeNotification? notification, ConsoleTextLearning? line)
    {
        notification?.Show(user, tree);
        if (Console.displayResearch)
            line?.PrintLearnRange(user, this);
    }

    public void ShowResearchStarted(Combatant user, ResearchItem item) => Show(
        user, item, OwnOrDefault.Of(ownNotifications, researchStarted, Notifications.researchStarted),
        OwnOrDefault.Of(ownConsoleTexts, consoleStartResearch, Console.startResearch));

    public void ShowResearchCanceled(Combatant user, ResearchItem item) => Show(
        user, item, OwnOrDefault.Of(ownNotifications, researchCanceled, Notifications.researchCanceled),
        OwnOrDefault.Of(ownConsoleTexts, consoleCancelResearch, Console.cancelResearch));

    public void ShowResearchFinished(Combatant user, ResearchItem item) => Show(
        user, item, OwnOrDefault.Of(ownNotifications, researchFinished, Notifications.researchFinished),
        OwnOrDefault.Of(ownConsoleTexts, consoleFinishResearch, Console.finishResearch));

    private static void Show(Combatant user, ResearchItem item, ResearchItemNotification notification, ConsoleTextResearchItem line)
    {
        notification.Show(user, item);
        if (Console.displayResearch)
            line.Print(user, item);
    }

    #endregion
}

public class ResearchTreesSettings(TarvProjectAsset project) : LanguageListSettings<ResearchTreeSetting>(project, [new("None")])
{
    public override string FILENAME => "researchTrees";
    public override TarvDataType DataType => TarvDataType.ResearchTree;

    // In these methods, the first index selects a research tree, and the second one an item in that tree.

    public string GetName(int index, int item) => Count == 0 ? GetName(index) : Part(index, item)?.GetName() ?? Missing(index, item);

    public string GetDescription(int index, int item) => Part(index, item)?.GetDescription() ?? Missing(index, item);

    public Texture? GetIcon(int index, int item) => Part(index, item)?.GetIcon();

    private ResearchItemSetting? Part(int index, int item) =>
        Count > 0 && Get(index).item is var items && DefinitionList.Has(items, item) ? items[item] : null;

    private string Missing(int index, int item) => $"ResearchTree {index}, ResearchItem {item} not found";

    public override string[] GetPartNames(int index, bool addIndex) => Count == 0 ? [] :
        [.. Get(index).item.Select((item, place) => addIndex ? $"{place}: {item.GetName()}" : item.GetName())];
}
