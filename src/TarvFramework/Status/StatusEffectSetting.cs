using System;
using Halden;

namespace TarvFramework;

public class StatusEffectSetting : BaseLanguageData, IStatusChanged
{
    public int priority;
    public bool hidden;
    public EffectStacking stackable;
    public bool setMaxStack;
    public int maxStack = 99;
    [TarvEditorInfo(TarvDataType.StatusEffectType)] public int typeID;
    public bool useHitChance;

    /// <summary>Percent.</summary>
    public FloatValue? hitChance;
    public bool stopMove;
    public bool stopMovement;
    public bool forceAIControlled;
    public bool autoAttack;
    public bool attackAllies;
    public bool blockAttack;
    public bool blockDefend;
    public bool blockEscape;
    public bool blockEquipmentChange;
    public bool blockCommand;
    public bool reflectAbilities;
    public bool noTurnOrderChange;
    public bool noTurnRemove;
    public bool blockAbilities;
    public LimitAbility blockAbilityUse = new();
    public bool blockItems;
    public LimitItem blockItemUse = new();
    public AttributeSetter[] setAttackAttribute = []; // TODO starts as: one entry per attack attribute
    public AttributeSetter[] setDefenceAttribute = []; // TODO starts as: one entry per defence attribute
    public EndAfterType endAfter;

    /// <summary>Seconds.</summary>
    public FloatValue? endAfterDuration;
    public bool endUserExtraTurn;

    /// <summary>Percent.</summary>
    public float endChance;
    public EffectRecast effectRecast = EffectRecast.Reset;
    public bool endWithBattle;
    public bool endOnAttack;
    public bool endOnDeath = true;
    public bool endOnAbilities;
    public LimitAbility endOnAbilityUse = new();
    public bool endOnItems;
    public LimitItem endOnItemUse = new();
    public StatusEffectCast[] endCast = [];
    public bool useEndAction;
    public NextBattleActionChange endActionChange;
    public ActionSelection? endAction;
    public bool endActionBlockBattleCamera;
    public StatusConditionSetting[] condition = [];
    public bool blockChangesAttacks;
    public bool blockChangesAbilities;
    public LimitAbility blockAbilityChanges = new();
    public bool blockChangesItems;
    public LimitItem blockItemChanges = new();
    public int[] addEquipmentPart = [];
    public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();
    public bool autoApply;
    public Needed applyNeeded;
    public StatusRequirement[] applyRequirement = [];
    public bool autoRemove;
    public Needed removeNeeded;
    public StatusRequirement[] removeRequirement = [];
    public EffectPrefab[] prefab = [];
    public bool ownAnims;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool ownAnimsBattle;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;
    public bool ownNotification;
    public bool useNotification;
    public DisplayTextSettings? textSettings;
    public bool useRemoveNotification;
    public DisplayTextSettings? removeTextSettings;
    public bool ownConsoleApply;
    public ConsoleTextStatusEffect? consoleApply;
    public bool ownConsoleReapply;
    public ConsoleTextStatusEffect? consoleReapply;
    public bool ownConsoleRemove;
    public ConsoleTextStatusEffect? consoleRemove;

    public StatusEffectSetting() { }

    public StatusEffectSetting(string name) : base(name) { }

    public bool IsAbilityTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsAbilityUseBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemTypeBlocked(int typeID) => throw new NotImplementedException();

    public bool IsItemUseBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool IsAbilityChangesBlocked(int abilityID, int typeID) => throw new NotImplementedException();

    public bool IsItemChangesBlocked(int itemID, int typeID) => throw new NotImplementedException();

    public bool EndOnAbility(int abilityID, int typeID) => throw new NotImplementedException();

    public bool EndOnItem(int itemID, int typeID) => throw new NotImplementedException();

    public void AutoRemove(Combatant c) => throw new NotImplementedException();

    public void UseEndAction(Combatant user) => throw new NotImplementedException();

    public void ShowAddText(Combatant combatant) => throw new NotImplementedException();

    public void ShowRemoveText(Combatant combatant) => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    void IStatusChanged.StatusChanged(Combatant combatant) => CheckAuto(combatant);

    /// <summary>Applies or removes the effect as its automatic conditions say.</summary>
    public void CheckAuto(Combatant combatant) => throw new NotImplementedException();
}

public enum EffectStacking { None = 0, Enabled = 1, OncePerCombatant = 2 }

public enum EndAfterType { None = 0, TurnStart = 1, TurnEnd = 2, Time = 3 }

public enum EffectRecast { Add = 0, Reset = 1, None = 2 }

public class StatusEffectType : BaseLanguageData, IContentSimple
{
    public StatusEffectType() { }

    public StatusEffectType(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: blockUseAbilityType, blockUseAbility, blockUseItemType, blockUseItem, endOnAbilityType, endOnAbility, endOnItemType, endOnItem, blockChangesAbilityType, blockChangesAbility, blockChangesItemType, blockChangesItem
    }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class StatusEffectsSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectSetting>(project)
{
    public StatusEffectSetting[] data = [new("Default Effect")];

    public override string FILENAME => "statusEffects";
    public override TarvDataType DataType => TarvDataType.StatusEffect;
    protected override ref StatusEffectSetting[] Entries => ref data;
    protected override string Word => "StatusEffect";

    protected override StatusEffectSetting NewEntry() => new("New");

    public void RegisterStatusChanges(Combatant c) => throw new NotImplementedException();
}

public class StatusEffectTypesSettings(TarvProjectAsset project) : LanguageListSettings<StatusEffectType>(project)
{
    public StatusEffectType[] data = [new("Default Type")];

    public override string FILENAME => "statusEffectTypes";
    public override TarvDataType DataType => TarvDataType.StatusEffectType;
    protected override ref StatusEffectType[] Entries => ref data;

    protected override StatusEffectType NewEntry() => new("New");
}
