using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>An ability as a combatant or a group holds it: at a level, with points towards the next, in one kind of use.</summary>
public class AbilityShortcut : BaseShortcut, IMarkNewContent
{
    public AbilityShortcut() { }

    public AbilityShortcut(int id, int lvl, AbilityActionType type) => throw new NotImplementedException();

    public AbilityActionType Type { get; private set; }

    public override int ID => throw new NotImplementedException();

    public Ability Setting => Tarv.Abilities.Get(ID);

    /// <summary>The learned level, from 1.</summary>
    public int Level { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The level's index in the definition's list: the learned one for passive abilities, else the one chosen for use.</summary>
    public int GetLevel() => throw new NotImplementedException();

    public ActiveAbility? GetActiveLevel() => throw new NotImplementedException();

    public PassiveAbility? GetPassiveLevel() => throw new NotImplementedException();

    /// <summary>A temporary ability never gains levels.</summary>
    public bool IsTemporary { get; set; }

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler Variables => throw new NotImplementedException();

    public int LevelPoints => throw new NotImplementedException();

    public int MinLevelPoints => throw new NotImplementedException();

    public int MaxLevelPoints => throw new NotImplementedException();

    public virtual void UsesExperience(Combatant combatant, int points) => throw new NotImplementedException();

    public virtual void CheckLevelUp(Combatant combatant, int points) => throw new NotImplementedException();

    public virtual bool CanLevelUp() => throw new NotImplementedException();

    public virtual bool CanLevelUpSpend(Combatant combatant) => throw new NotImplementedException();

    public virtual void SpendExperience(Combatant combatant) => throw new NotImplementedException();

    public override string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public virtual void RegisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public virtual void UnregisterStatusChanges(Combatant c) => throw new NotImplementedException();

    public virtual void StatusValueChanged(Combatant c, int id, int change) => throw new NotImplementedException();

    public void SetUseLevel(int lvl) => throw new NotImplementedException();

    /// <summary>Answers whether the use level has changed.</summary>
    public bool ChangeUseLevel(int change, bool loop) => throw new NotImplementedException();

    public void SetHighestUseLevel(Combatant c) => throw new NotImplementedException();

    public float GetAvailableTime() => throw new NotImplementedException();

    public float GetCastTime(Combatant user) => throw new NotImplementedException();

    public bool Cancelable() => throw new NotImplementedException();

    public float GetTimeUse() => throw new NotImplementedException();

    public bool TargetSelf() => throw new NotImplementedException();

    public bool TargetAlly() => throw new NotImplementedException();

    public override bool TargetEnemy() => throw new NotImplementedException();

    public bool TargetAll() => throw new NotImplementedException();

    public bool NoneTarget() => throw new NotImplementedException();

    public bool SingleTarget() => throw new NotImplementedException();

    public override bool GroupTarget() => throw new NotImplementedException();

    public bool InRange(Combatant user, Combatant target) => throw new NotImplementedException();

    public override bool CanTarget(Combatant? user, Combatant? target) => throw new NotImplementedException();

    public bool HasPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) => throw new NotImplementedException();

    public override bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) => throw new NotImplementedException();

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    /// <summary>Queues it with targets chosen by itself.</summary>
    public bool AutoUse(Combatant user) => throw new NotImplementedException();

    public void CallCombatantSelection(BaseMenuPart? parent, bool useAction) => throw new NotImplementedException();

    public void SetStartEffects(Combatant owner) => throw new NotImplementedException();

    public void RemoveStartEffects(Combatant owner) => throw new NotImplementedException();

    public override string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override int BuyPrice => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override string GetName() => throw new NotImplementedException();

    public override string GetDescription() => throw new NotImplementedException();

    public override GuiContent GetContent() => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();
}
