using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class AIRuleset : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public bool useQuantity;
    public WorldObject? template;
    public Vector3 spawnOffset;
    public float sympathyChange;

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
    public bool singleEquip = true;
    public bool useEquipRequirements;
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    public TypePrefabViewPortrait[] portrait = [];
    public AIRule[] rule = [];

    public AIRuleset() { }

    public AIRuleset(string name) : base(name) { }

    public bool CheckRequirements(Combatant user) => throw new NotImplementedException();

    public bool CanEquip(Combatant user) => throw new NotImplementedException();

    public bool ChangeMoveAI(Combatant user) => throw new NotImplementedException();

    public bool CanUseAbility(Combatant user, int abilityID) => throw new NotImplementedException();

    public bool CanUseAttack(Combatant user) => throw new NotImplementedException();

    public bool CanUseCounterAttack(Combatant user) => throw new NotImplementedException();

    public bool CanUseItem(Combatant user, int itemID) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public class AIRule : BaseData
{
    public AIRuleType type;
    public AIRuleAction? action;
    public AIRuleBattleAI? battleAI;
    public AIRuleBlockAbility? blockAbility;
    public AIRuleBlockItem? blockItem;
    public AIRuleTarget? target;
    public AIRuleMoveAI? moveAI;
}

public enum AIRuleType
{
    Action = 0, BattleAI = 1, BlockAbility = 2, BlockAttack = 3, BlockCounterAttack = 4, BlockItem = 5, Target = 6, MoveAI = 7,
}

public class AIRuleAction : BaseData
{
    public ActionSelection actionSettings = new();
    public bool blockBattleCamera;

    public BaseAction? GetAction(Combatant combatant) => throw new NotImplementedException();
}

public class AIRuleBattleAI : BaseData
{
    public BattleAISelection[] battleAI = [];
}

public class AIRuleBlockAbility : BaseData
{
    public bool blockAllAbilities;
    [TarvEditorInfo(TarvDataType.Ability)] public int[] abilityID = [];
    public bool blockAllAbilityTypes;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int[] abilityTypeID = [];
}

public class AIRuleBlockItem : BaseData
{
    public bool blockAllItems;
    [TarvEditorInfo(TarvDataType.Item)] public int[] itemID = [];
    public bool blockAllItemTypes;
    [TarvEditorInfo(TarvDataType.ItemType)] public int[] itemTypeID = [];
}

public class AIRuleMoveAI : BaseData
{
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
}

public class AIRuleTarget : BaseData
{
    public bool bindToRuleset;
    public AIRuleTargetType targetType = AIRuleTargetType.Enemy;
    public GroupMemberSelection? memberSelection;
    public bool useTargetRequirements;
    public SimpleCombatantRequirement targetRequirement = new(); // TODO starts as: tested on each candidate target
}

public enum AIRuleTargetType { Self = 0, Ally = 1, Enemy = 2, All = 3, MemberTarget = 4, TargetingMember = 5 }
