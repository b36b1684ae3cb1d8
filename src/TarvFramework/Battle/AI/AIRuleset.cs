using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Rules that a combatant can equip: what its AI does first, must not do, and aims at.</summary>
public class AIRuleset : EquippableAI
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;

    /// <summary>Owned units are counted, and an equipped one can't be equipped elsewhere.</summary>
    public bool useQuantity;

    /// <summary>The object that item collectors put into the scene.</summary>
    public WorldObject? template;
    public Vector3 spawnOffset;

    /// <summary>What its theft adds to how its owner's faction thinks of the thief's.</summary>
    public float sympathyChange;

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();

    /// <summary>The move AI changes only when an action of this is used, not while it is equipped.</summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();

    /// <summary>A combatant can equip it once.</summary>
    public bool singleEquip = true;
    public bool useEquipRequirements;

    /// <summary>It is taken off when the requirement no longer holds.</summary>
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;

    /// <summary>When it takes part.</summary>
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;

    /// <summary>Other notices than the inventory settings' ones.</summary>
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    public TypePrefabViewPortrait[] portrait = [];

    /// <summary>Followed one after the other.</summary>
    public AIRule[] rule = [];

    public AIRuleset() { }

    public AIRuleset(string name) : base(name) { }

    public override int TypeID => typeID;

    protected override string IconWord => "airuleset";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    public override BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();

    public override bool ChangeMoveAI(Combatant user) => throw new NotImplementedException();

    /// <summary>Answers whether it chose the action's targets.</summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies) => throw new NotImplementedException();

    public bool CanUseAbility(Combatant user, int abilityID) => throw new NotImplementedException();

    public bool CanUseAttack(Combatant user) => throw new NotImplementedException();

    public bool CanUseCounterAttack(Combatant user) => throw new NotImplementedException();

    public bool CanUseItem(Combatant user, int itemID) => throw new NotImplementedException();
}

public class AIRulesetsSettings(TarvProjectAsset project) : LanguageListSettings<AIRuleset>(project)
{
    public AIRuleset[] data = [new("Default")];

    public override string FILENAME => "aiRulesets";
    public override TarvDataType DataType => TarvDataType.AIRuleset;
    protected override ref AIRuleset[] Entries => ref data;

    protected override AIRuleset NewEntry() => new("New");
}
