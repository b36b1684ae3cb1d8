/*
 * Defines the research trees of a project and the list that holds them. A ResearchTreeSetting
 * bundles the items with the rules for the whole tree: its research type, how many items may run
 * at once, and which messages overrule the general ones. ResearchTree refers to it through Setting
 * and adds the state of one combatant. ResearchTreesSettings gives its array to the base class by
 * reference and tells it how to name the file and create entries.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>A list of things that a combatant can research: a tech tree.</summary>
public class ResearchTreeSetting : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ResearchType)] public int researchTypeID;

    /// <summary>The combatant loses the tree when it is complete.</summary>
    public bool autoRemove;
    /// <summary>
    /// These two correspond to the showNotification and showConsole arguments of
    /// ResearchHandler.RemoveTree.
    /// </summary>
    public bool removeShowNotification = true;
    public bool removeShowConsole = true;

    /// <summary>So many items at the same time: of this tree, or of all that the combatant has.</summary>
    public bool limitResearch = true;
    /// <summary>
    /// Chooses what researchLimit counts. With the defaults, true and 1, an item in research in one
    /// tree uses up the limit for the combatant's other trees too; with false, only items of this
    /// tree count.
    /// </summary>
    public bool globalLimit = true;
    public int researchLimit = 1;
    public TypeImagePortrait[] portrait = [];

    /// <summary>Overrules the inventory settings, and the texts below the console settings.</summary>
    public bool ownNotifications;
    /// <summary>
    /// Null until set, like the other notifications and console texts here, so ownNotifications
    /// alone doesn't guarantee that there is one.
    /// </summary>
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
    /// <summary>
    /// The order matters: an item is addressed by its position here, so inserting or moving entries
    /// changes what an existing index means.
    /// </summary>
    public ResearchItemSetting[] item = [];

    public ResearchTreeSetting() { }

    public ResearchTreeSetting(string name) : base(name) { }

    protected override string IconWord => "researchtree";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Passed by reference so that portraits in the older form of the data can replace the
        // array. It comes after the base call, so it works on what that has read.
        OlderPortraits.Read(data, ref portrait);
    }

    public int TypeID => researchTypeID;

    public IContentSimple? GetTypeContent() => Tarv.ResearchTypes.Get(researchTypeID);

    /// <summary>
    /// Empty for any combatant, because costs belong to the single items; see ResearchItem.GetInfo.
    /// </summary>
    public string GetInfo(Combatant? c) => "";

    /// <summary>
    /// Returns the first match, or null if there is none. If two portraits share a type, the later
    /// one is never found.
    /// </summary>
    public TypeImagePortrait? GetPortrait(int typeID) => Array.Find(portrait, candidate => candidate.typeID == typeID);
}

public class ResearchTreesSettings(TarvProjectAsset project) : LanguageListSettings<ResearchTreeSetting>(project)
{
    /// <summary>
    /// Starts with one entry, so position 0 is taken by "None" and the first tree added after it
    /// gets position 1.
    /// </summary>
    public ResearchTreeSetting[] data = [new("None")];

    public override string FILENAME => "researchTrees";
    public override TarvDataType DataType => TarvDataType.ResearchTree;
    /// <summary>
    /// Returns the field itself, not a copy of the reference, so the base class can put a longer or
    /// shorter array in its place.
    /// </summary>
    protected override ref ResearchTreeSetting[] Entries => ref data;
    protected override string Word => "ResearchTree";

    protected override ResearchTreeSetting NewEntry() => new("New");

    public override string[] GetPartNames(int index, bool addIndex) => throw new NotImplementedException();

    public string GetName(int index, int item) => throw new NotImplementedException();

    public string GetDescription(int index, int item) => throw new NotImplementedException();

    public Texture? GetIcon(int index, int item) => throw new NotImplementedException();
}
