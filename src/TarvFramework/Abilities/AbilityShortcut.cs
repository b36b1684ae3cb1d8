using System;
using System.Collections.Generic;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>An ability that a combatant or a group has, with its level and the points towards the next level.</summary>
public partial class AbilityShortcut : BaseShortcut, IMarkNewContent
{
    private int id;

    /// <summary>The ability's definition, cached because it is needed every frame.</summary>
    private Ability? ability;
    private VariableHandler? variableHandler;
    private SelectedDataHandler? question;

    public AbilityShortcut() { }

    public AbilityShortcut(int id, int lvl, AbilityActionType type)
    {
        Type = type;
        this.id = id;
        level = lvl;
        useLevel = lvl;
        LimitLevel();
    }

    public AbilityActionType Type { get; private set; }

    public override int ID => id;

    public Ability Setting => ability ??= Tarv.Abilities.Get(id);

    /// <summary>
    /// Returns the index of the current level, starting at 0. For a passive ability this is the learned
    /// level, otherwise the level that is selected for use.
    /// </summary>
    public int GetLevel() => (Setting.useableIn == UseableIn.None ? level : useLevel) - 1;

    public ActiveAbility? GetActiveLevel() => Setting.GetLevel(GetLevel()).active;

    public PassiveAbility? GetPassiveLevel() => Setting.GetLevel(GetLevel()).passive;

    /// <summary>Whether the combatant has the ability only temporarily. Such an ability gains no levels.</summary>
    public bool IsTemporary { get; set; }

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    /// <summary>Whether the ability is used on the combatant for whom the menu is open, without asking for a target.</summary>
    public bool OnScreenCombatant => Setting.ownSelection && Setting.useScreenCombatant;

    public bool HasVariables => variableHandler != null;

    public VariableHandler Variables => variableHandler ??= new();

    private void InitVariables()
    {
        var current = Setting.GetLevel(GetLevel());
        var first = current.variableUsePrevious ? 0 : Array.IndexOf(Setting.level, current);
        var last = current.variableUsePrevious ? Math.Min(level, Setting.level.Length) - 1 : first;
        for (var i = first; i <= last; i++)
            if (Setting.level[i].variableChanges.HasChanges)
                Setting.level[i].variableChanges.SetVariables(Variables);
    }

    /// <summary>
    /// New data for a single use of the ability. Formulas and status changes find the ability in it, under the key "action".
    /// </summary>
    private SelectedDataHandler SelectedData => new(SelectedDataHelper.Action, this);

    /// <summary>
    /// The data for formulas that are calculated while nobody uses the ability, for example for the costs in a HUD. The
    /// object is reused, because this happens every frame.
    /// </summary>
    private SelectedDataHandler Question
    {
        get
        {
            question ??= new();
            question.Clear();
            question.Change(SelectedDataHelper.Action, this, ListChangeType.Set);
            return question;
        }
    }

    public float GetAvailableTime() => GetActiveLevel()?.availableTime ?? 0;

    public float GetCastTime(Combatant user) =>
        GetActiveLevel() is { useCastTime: true, castTimeValue: { } time } ? time.GetValue(user, user, null, Question) : 0;

    public bool Cancelable() => GetActiveLevel()?.cancelable ?? false;

    /// <summary>Returns how much the ability lowers the user's time bar in active-time battles.</summary>
    public float GetTimeUse() => GetActiveLevel() is not { } active ? 0
        : active.endTurn ? Tarv.BattleSystem.activeTime.actionBorder : active.timebarUse;

    public bool TargetSelf() => GetActiveLevel()?.targetSettings.TargetSelf ?? false;

    public bool TargetAlly() => GetActiveLevel()?.targetSettings.TargetAlly ?? false;

    public override bool TargetEnemy() => GetActiveLevel()?.targetSettings.TargetEnemy ?? false;

    public bool TargetAll() => GetActiveLevel()?.targetSettings.TargetAll ?? false;

    public bool NoneTarget() => GetActiveLevel()?.targetSettings.NoneTarget ?? false;

    public bool SingleTarget() => GetActiveLevel()?.targetSettings.SingleTarget ?? false;

    public override bool GroupTarget() => GetActiveLevel()?.targetSettings.GroupTarget ?? false;

    public bool InRange(Combatant user, Combatant target) => Setting.InRange(user, target, GetLevel());

    public override bool CanTarget(Combatant? user, Combatant? target) =>
        user != null && (GetActiveLevel()?.targetSettings.CanTarget(user, target) ?? false);

    public bool HasPossibleTargets(Combatant user, List<Combatant>? available) =>
        GetActiveLevel()?.targetSettings.HasPossibleTargets(user, available) ?? false;

    public override List<Combatant> GetPossibleTargets(Combatant user, List<Combatant>? available) =>
        GetActiveLevel()?.targetSettings.GetPossibleTargets(user, available) ?? [];

    public override bool IsUseable(UseableIn useIn) => Setting.IsUseable(useIn);

    public override bool CanUse(Combatant? user, bool checkTime, bool checkUseCosts) =>
        user != null && Setting.CanUse(user, checkTime, checkUseCosts, GetLevel(), Type, null, Question);

    public override bool Use(Combatant? user, List<Combatant> targets, bool useAction)
    {
        if (user == null || GetActiveLevel() is not { } active || !CanUse(user, checkTime: true, checkUseCosts: true))
            return false;
        active.targetSettings.CheckTargets(user, targets);
        if (targets.Count == 0)
            return false;
        if (useAction)
        {
            var action = new AbilityAction(user, this);
            active.targetSettings.SetTargets(action, user, targets);
            user.Actions.Add(action);
        }
        else
            active.Use(user, targets, Setting, animate: true, Type, null, SelectedData);
        return true;
    }

    /// <summary>
    /// Makes the combatant use the ability on automatically chosen targets. Returns false if the combatant can't use it now.
    /// </summary>
    public bool AutoUse(Combatant user)
    {
        if (GetActiveLevel() == null || !CanUse(user, checkTime: true, checkUseCosts: true))
            return false;
        var action = new AbilityAction(user, this);
        action.AutoTarget(null, TargetHelper.GetNear(user, Consider.No), TargetHelper.GetNear(user, Consider.Yes));
        user.Actions.Add(action);
        return true;
    }

    public void CallCombatantSelection(BaseMenuPart parent, bool useAction) =>
        Tarv.CombatantSelections.Get(Setting.ownSelection ? Setting.selectionID : Tarv.MenuSettings.comAbilityID).ShowUse(this, parent, useAction);

    public void SetStartEffects(Combatant owner) => GetPassiveLevel()?.autoEffects.ChangeEffects(owner, owner, this);

    public void RemoveStartEffects(Combatant owner) => GetPassiveLevel()?.autoEffects.RemoveEffects(owner, this);

    public override string GetReuseTimeText(Combatant user, int decimals) => user.Battle.GetReuseTimeText(UseBlockType.Ability, id, decimals);

    public override IShortcut GetCopy(int quantity)
    {
        var copy = new AbilityShortcut();
        copy.LoadGame(SaveGame());
        copy.variableHandler = variableHandler?.GetCopy();
        return copy;
    }

    public override bool IsEqual(IShortcut? shortcut) =>
        shortcut is AbilityShortcut other && (id, Type, level, lvlPoints, useLevel, IsTemporary)
            == (other.id, other.Type, other.level, other.lvlPoints, other.useLevel, other.IsTemporary)
        && (variableHandler is null or { IsEmpty: true } && other.variableHandler is null or { IsEmpty: true }
            || variableHandler != null && other.variableHandler != null && variableHandler.IsEqual(other.variableHandler));

    public override int BuyPrice => Setting.GetLevel(GetLevel()).buyPrice;

    public override IPortrait? GetPortrait(int typeID) => Array.Find(Setting.portrait, portrait => portrait.typeID == typeID);

    protected override IContentSimple? Shown => Setting;

    public override int TypeID => Setting.abilityType;

    public override IContentSimple? GetTypeContent() => Tarv.AbilityTypes.Get(TypeID);

    public override string GetInfo(Combatant? c) =>
        c != null && GetActiveLevel() is { } active ? active.useCost.GetCostString(c, null, Question) : "";

    public override string GetName() => Setting.GetName(GetLevel() + 1);

    public override string GetDescription()
    {
        var current = Setting.GetLevel(GetLevel());
        var text = current.ownDescription ? current.description.Spoken() : Setting.GetPlainDescription();
        return StatusPreviewInformation.Describe(text, current.passive?.bonus);
    }

    public override GuiContent GetContent() => Setting.GetContent(GetLevel() + 1);

    public override DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("type", Type);
        data.Set("id", id);
        data.Set("level", level);
        data.Set("useLevel", useLevel);
        data.Set("lvlPoints", lvlPoints);
        data.Set("isNewContent", IsNewContent);
        // Abilities from equipment have a class of their own, but are saved under the name of this class. After loading, a shortcut slot
        // needs only the ID to find the ability that the equipment gives.
        data.Set(DataSerializer.TYPE, nameof(AbilityShortcut));
        if (variableHandler != null && Setting.GetLevel(GetLevel()).variableSave)
            data.Set("variables", variableHandler.SaveGame());
        return data;
    }

    public override void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        Type = data.Get("type", Type);
        id = data.Get("id", id);
        ability = null;
        // A damaged saved game can contain a level below 1.
        level = Math.Max(1, data.Get("level", level));
        useLevel = Math.Max(1, data.Get("useLevel", useLevel));
        data.Get("lvlPoints", ref lvlPoints);
        IsNewContent = data.Get("isNewContent", IsNewContent);
        var current = Setting.GetLevel(GetLevel());
        var saved = current.variableSave ? data.GetFile("variables") : null;
        if (saved != null)
        {
            variableHandler = new();
            variableHandler.LoadGame(saved);
        }
        if (saved == null || current.variableUseWhenLoading)
            InitVariables();
    }
}
