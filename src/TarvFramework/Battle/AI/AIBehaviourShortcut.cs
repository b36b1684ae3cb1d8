/*
 * Declares the data types around equippable AI content: shortcuts that stand for a behaviour or
 * ruleset in an inventory, slots that pair a shortcut with a blocked flag, slot settings that name
 * content by ID, and the project's lists of definitions. An ID is the index of a definition in
 * such a list, so the lists' order gives the IDs their meaning. Each settings list keeps its array
 * in a field and hands it to the base class by reference.
 */
using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class AIBehaviourShortcut : BaseShortcut, IMarkNewContent
{
    public AIBehaviourShortcut() { }

    public AIBehaviourShortcut(int id, int quantity) => throw new NotImplementedException();

    public AIBehaviour Setting => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => throw new NotImplementedException();

    public override int Quantity { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>
    /// The answer doesn't depend on useIn: every value gives true.
    /// </summary>
    public override bool IsUseable(UseableIn useIn) => true;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    /// <summary>
    /// Starts as false and changes only through this setter, since UnmarkID leaves it alone for any
    /// ID.
    /// </summary>
    public bool IsNewContent { get; set; }
}

public class AIRulesetShortcut : BaseShortcut, IMarkNewContent
{
    public AIRulesetShortcut() { }

    public AIRulesetShortcut(int id, int quantity) => throw new NotImplementedException();

    public AIRuleset Setting => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => throw new NotImplementedException();

    public override int Quantity { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>
    /// As with behaviours, useIn has no influence on the result.
    /// </summary>
    public override bool IsUseable(UseableIn useIn) => true;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override int SellPrice => throw new NotImplementedException();

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}

public class AIBehaviourSlot : ISaveData
{
    /// <summary>
    /// Independent of the shortcut below: setting it neither empties nor replaces what the slot
    /// holds.
    /// </summary>
    public bool blocked;
    /// <summary>
    /// Created with the parameterless constructor, so the field of a new slot isn't null even
    /// though no ID or quantity was given.
    /// </summary>
    public AIBehaviourShortcut behaviour = new(); // TODO starts as: `AIRulesetShortcut`

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class AIRulesetSlot : ISaveData
{
    public bool blocked;
    public AIBehaviourShortcut behaviour = new(); // TODO starts as: `AIRulesetShortcut`

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class AIRulesetsSettings(TarvProjectAsset project) : LanguageListSettings<AIRuleset>(project)
{
    /// <summary>
    /// Definitions are found by their index, so "Default" has ID 0 in a new project. Moving or
    /// removing entries changes which ruleset a stored ID refers to.
    /// </summary>
    public AIRuleset[] data = [new("Default")];

    public override string FILENAME => "aiRulesets";
    public override TarvDataType DataType => TarvDataType.AIRuleset;
    /// <summary>
    /// Returned by reference so that the base class can put a different array into the data field,
    /// for example a longer one; returning a plain value would leave the field with the old array.
    /// </summary>
    protected override ref AIRuleset[] Entries => ref data;

    /// <summary>
    /// Builds a new object on each call, so that entries don't share their settings.
    /// </summary>
    protected override AIRuleset NewEntry() => new("New");
}

/// <summary>
/// The flags are separate values, and nothing here stops several from being true together. A new
/// instance has them all false.
/// </summary>
public class AIBehaviourSlotSetting : BaseData
{
    public bool unequip;
    public bool collect;
    /// <summary>
    /// The default 0 is a real index, that of the first behaviour, so it can't serve as a sign that
    /// none was chosen.
    /// </summary>
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public bool fromCollection;
}

public class AIRulesetSlotSetting : BaseData
{
    public bool unequip;
    public bool collect;
    [TarvEditorInfo(TarvDataType.AIBehaviour)] public int aiBehaviourID;
    public bool fromCollection;
}

public class AIBehavioursSettings(TarvProjectAsset project) : LanguageListSettings<AIBehaviour>(project)
{
    /// <summary>
    /// Starts with one entry, so index 0 exists from the beginning. It is also the default of
    /// aiBehaviourID in the slot settings.
    /// </summary>
    public AIBehaviour[] data = [new("Default")];

    public override string FILENAME => "aiBehaviours";
    public override TarvDataType DataType => TarvDataType.AIBehaviour;
    /// <summary>
    /// Gives the base class the field itself rather than a copy of the array reference, so an
    /// assignment through Entries is visible in data.
    /// </summary>
    protected override ref AIBehaviour[] Entries => ref data;

    /// <summary>
    /// The name "New" tells an added entry apart from the initial "Default" one.
    /// </summary>
    protected override AIBehaviour NewEntry() => new("New");
}
