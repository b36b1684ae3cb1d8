using System;

namespace TarvFramework;

public enum AbilityCheckType { Known = 0, Learned = 1, GroupAbility = 2, Temporary = 3 }

public enum MenuCombatantScope { Current = 0, Battle = 1, Group = 2 }

public enum CombatantTurnState { BeforeTurn = 0, InTurn = 1, AfterTurn = 2 }

public enum ResearchTreeStateCheck { Known = 0, Unknown = 1, Complete = 2 }

public enum ResearchItemState { Unresearched = 0, InResearch = 1, Researched = 2, Complete = 3 }

public class BaseStatusRequirement : BaseData
{
    public StatusNeeded statusNeeded;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int selectionID;
    public int selectionID2; // TODO which kind of data?
    public bool checkDefAttrVal;
    public AttributeGetValue attrGetValue;
    public StatusValueGetValue svGetValue;
    public ValueCheck comparison;
    public bool compareWithOther;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int otherStatusValueID;
    public StatusValueGetValue svOtherGetValue;
    public float value;
    public ValueSetter setter = ValueSetter.Value;
    public bool classLevel;
    public bool checkDefinedClassLevel;
    [TarvEditorInfo(TarvDataType.Class)] public int classLevelID;
    public int level = 1;
    public AbilityCheckType abilityCheck;
    public bool abilityValid = true;
    public bool applied;
    public bool checkStacked;
    public ValueCheck stackComparison;
    public int stackedQuantity;
    public bool appliedEffectType;
    public bool isDead = true;
    public MenuCombatantScope deadScope;
    public bool isEquipped = true;
    public bool isClass = true;
    public bool isCombatantType = true;
    public bool isCombatant = true;
    public MenuCombatantScope combatantScope;
    public bool isLeader = true;
    public bool battleGroup = true;
    public ValueCheck groupSizeComparison;
    public int groupSize;
    public ItemGain? itemCheck;
    public bool inInventory = true;
    public bool isInBattle = true;
    public bool isInAction = true;
    public bool isCasting = true;
    public bool isChoosing = true;
    public CombatantTurnState turnState = CombatantTurnState.AfterTurn;
    public bool isTurnStateValid = true;
    public bool maxGridMoveRange;
    public ResearchTreeStateCheck researchTreeState;
    public int researchItem;
    public bool checkResearchCount;
    public ValueCheck researchCountComparison;
    public int researchCount;
    public ResearchItemState researchItemState;
    public bool aiEquipped = true;
    public ValueCheck aiSlotComparison;
    public int aiSlotCount;

    public bool CheckRequirement(Combatant combatant) => throw new NotImplementedException();

    public bool CheckRequirementPreview(Combatant combatant) => throw new NotImplementedException();

    public bool CheckRequirementBestiary(Combatant combatant) => throw new NotImplementedException();

    public void RegisterStatusChanges(Combatant combatant, Notify notify) => throw new NotImplementedException();

    public void UnregisterStatusChanges(Combatant combatant, Notify notify) => throw new NotImplementedException();

    public string GetInfoText() => throw new NotImplementedException();
}
