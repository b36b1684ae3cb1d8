using System;
using Halden;

namespace TarvFramework;

public class Ability : BaseLanguageData, IContentSimple
{
    public int abilityType;
    public bool ownDamageType;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;
    public bool hidden;
    public UseableIn useableIn = UseableIn.Both;
    public bool allowLvlChange;
    public bool ownSelection;
    public bool useScreenCombatant;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public LevelUpType lvlType;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;
    public bool ownNotifications;
    public AbilityNotification? abilityLearned;
    public AbilityNotification? abilityForgotten;
    public AbilityNotification? groupAbilityLearned;
    public AbilityNotification? groupAbilityForgotten;
    public bool ownConsoleAddAction;
    public ConsoleTextActionPreview? consoleAddAction;
    public bool ownConsoleAction;
    public ConsoleTextActionPreview? consoleAction;
    public bool ownConsoleCast;
    public ConsoleTextActionPreview? consoleCast;
    public bool ownConsoleCastCancel;
    public ConsoleTextActionPreview? consoleCastCancel;
    public bool ownConsoleLearning;
    public ConsoleTextLearning? consoleLearning;
    public bool ownConsoleGroupLearning;
    public ConsoleTextGroupLearning? consoleGroupLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextLearning? consoleForgetting;
    public bool ownConsoleGroupForgetting;
    public ConsoleTextGroupLearning? consoleGroupForgetting;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    public TypeImagePortrait[] portrait = [];
    public AbilityLevel[] level = [new()];

    public Ability() { }

    public Ability(string name) : base(name) { }

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public AbilityLevel GetLevel(int lvl) => throw new NotImplementedException();

    public string GetName(int lvl) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public bool InRange(Combatant user, Combatant target, int lvl) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public void UseCosts(Combatant user, int lvl, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();

    public bool Use(Combatant user, Combatant target, bool animate, BaseAction action, ActionType actionType, bool doCounter, bool doUseCosts, int lvl, float damageFactor, float damageMultiplier, VariableHandler localVariables, SelectedDataHandler selectedData) => throw new NotImplementedException();
}

public class AbilityLevel : BaseData
{
    public int lvlPoints;
    public int buyPrice;
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];
    public ActiveAbility? active;
    public PassiveAbility? passive;
    public bool variableUsePrevious = true;
    public bool variableSave = true;
    public bool variableUseWhenLoading = true;
    public VariableSetter variableChanges = new();
}

public class PassiveAbility : BaseData
{
    public int[] addEquipmentPart = [];
    public int[] blockedEquipmentPart = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();
}

public class AbilitySetting : BaseData
{
    [TarvEditorInfo(TarvDataType.Ability)] public int id;
    public int level = 1;
}

public class AbilityType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int parentTypeID;
    [TarvEditorInfo(TarvDataType.DamageType)] public int damageTypeID;

    public AbilityType() { }

    public AbilityType(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: usePortrait, portrait
    }

    public bool HasSubTypes() => throw new NotImplementedException();

    public bool IsSubTypeOf(int parentID) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public enum LevelUpType { None = 0, Auto = 1, Spend = 2, Uses = 3 }

public enum AbilityActionType { Ability = 0, BaseAttack = 1, CounterAttack = 2 }

public class AbilitiesSettings(TarvProjectAsset project) : LanguageListSettings<Ability>(project)
{
    public Ability[] data = [new("Default Ability")];

    public override string FILENAME => "abilities";
    public override TarvDataType DataType => TarvDataType.Ability;
    protected override ref Ability[] Entries => ref data;

    protected override Ability NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class AbilityTypesSettings(TarvProjectAsset project) : LanguageListSettings<AbilityType>(project)
{
    public AbilityType[] data = [new("Default Type")];

    public override string FILENAME => "abilityTypes";
    public override TarvDataType DataType => TarvDataType.AbilityType;
    protected override ref AbilityType[] Entries => ref data;

    protected override AbilityType NewEntry() => new("New");
}
