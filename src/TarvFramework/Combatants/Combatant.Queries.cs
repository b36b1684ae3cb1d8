using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Information for menus, texts, battles and the AI.
public partial class Combatant
{
    private string newName = "";
    private string nameCount = "";
    private ActiveBattleMenu? battleMenu;
    private List<GUIBox>? battleInfo;

    /// <summary>
    /// The combatant's live portraits, with the settings of each portrait as the key. Each one shows a moving image of
    /// the combatant's figure, taken by a camera of its own.
    /// </summary>
    private Dictionary<CombatantPrefabViewPortrait, PrefabViewCombatant>? filmedPortraits;

    public int ID => RealID;

    public int TypeID => Setting.typeID;

    /// <summary>
    /// A letter or number that is added to the name, to distinguish enemies of the same kind in a battle; empty for none.
    /// </summary>
    public string NameCount
    {
        get => nameCount;
        set
        {
            nameCount = value;
            NameChanged();
        }
    }

    public void SetName(string name)
    {
        newName = name;
        NameChanged();
    }

    private void NameChanged()
    {
        if (Setting.setObjectName && SpawnedObject.IsAlive())
            SpawnedObject.Name = GetName();
        FireChanged();
    }

    public string GetName() => Named(newName != "" ? newName : Setting.GetName());

    private string Named(string name) => nameCount != "" ? $"{name} {nameCount}" : name;

    public string GetDescription() => Setting.GetDescription(GetName());

    public string GetIconTextCode() => $"#combatant.icon{RealID}#";

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => new(GetName(), GetIcon());

    public IContentSimple? GetTypeContent() => Tarv.CombatantTypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>Whether the combatant leads their group.</summary>
    public bool IsLeader => Group.Leader == this;

    public FactionSetting Faction => Tarv.Factions.Get(Group.FactionID);

    /// <summary>Returns whether the combatant is in the player's active group, even if an AI chooses the combatant's actions.</summary>
    public bool IsPlayerControlled() => group?.IsPlayerControlled() == true;

    /// <summary>Returns whether an AI, and not the player, chooses the combatant's actions.</summary>
    public bool IsAIControlled() => !IsPlayerControlled() || Status.ForceAIControlled
        || AI.AIControlled && (Setting.aiControlledPlayer || !IsLeader);

    public bool IsEnemy(Combatant? other) => other != null && Group.IsEnemy(other);

    #region Aggression

    /// <summary>
    /// Whether the combatant hunts enemies. When this changes, nearby members of the group or faction can become aggressive or calm down as
    /// well. The combatant's definition decides whether they are notified.
    /// </summary>
    public bool IsAggressive
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (!World.Current.IsPlaying)
                return;
            if (Setting.aggressionNotifyGroup)
                Group.AggressionChangeGroup(this);
            if (Setting.aggressionNotifyFaction)
                foreach (var other in Tarv.Game.Combatants.GetFactionGroups(Group.FactionID))
                    other.AggressionChangeFaction(this);
        }
    }

    /// <summary>
    /// Makes the combatant aggressive if <paramref name="aggressionType"/> is the cause that the combatant's definition names, for example
    /// damage. After damage, also notifies the combatant's move AI.
    /// </summary>
    /// <param name="origin">The combatant who has caused this, for example the attacker; null if nobody has.</param>
    public void CheckAggressive(AggressionType aggressionType, Combatant? origin)
    {
        if (aggressionType == Setting.aggressionType)
        {
            IsAggressive = true;
            if (origin != null)
                Battle.SetAttackedBy(origin);
        }
        if (aggressionType == AggressionType.OnDamage && origin != null)
            MoveAI.Alive()?.DamagedBy(origin);
    }

    #endregion

    #region Battle menu

    /// <summary>The combatant's battle menu; null if the combatant isn't in the player's active group.</summary>
    public ActiveBattleMenu? BattleMenu
    {
        get
        {
            if (!IsPlayerControlled())
                return null;
            // An open menu is replaced only after it has closed. Otherwise the controls that it blocks would stay blocked.
            if (battleMenu is not { IsOpen: true } && battleMenu?.MenuID != BattleMenuID)
                battleMenu = new(this, BattleMenuID);
            return battleMenu;
        }
    }

    /// <summary>
    /// The index of the combatant's battle menu. The menu in the combatant's definition has priority. If there is none, this is
    /// the class's menu, or else the one in the battle settings.
    /// </summary>
    public int BattleMenuID
    {
        get
        {
            CombatantTraits own = Setting.ownBM ? Setting : Tarv.Classes.Get(ClassID);
            if (own.ownBM)
                return ForSystem(own.menuID, (own.useTurnBasedMenu, own.turnBasedMenuID), (own.useActiveTimeMenu, own.activeTimeMenuID),
                    (own.useRealTimeMenu, own.realTimeMenuID), (own.usePhaseMenu, own.phaseMenuID));
            var general = Tarv.BattleSettings;
            return ForSystem(general.menuID, (general.useTurnBasedMenu, general.turnBasedMenuID), (general.useActiveTimeMenu, general.activeTimeMenuID),
                (general.useRealTimeMenu, general.realTimeMenuID), (general.usePhaseMenu, general.phaseMenuID));
        }
    }

    private static int ForSystem(
        int usual, (bool Use, int ID) turnBased, (bool Use, int ID) activeTime, (bool Use, int ID) realTime, (bool Use, int ID) phase)
    {
        var battle = Tarv.Battle;
        return turnBased.Use && battle.IsTurnBased ? turnBased.ID
            : activeTime.Use && battle.IsActiveTime ? activeTime.ID
            : realTime.Use && battle.IsRealTime ? realTime.ID
            : phase.Use && battle.IsPhase ? phase.ID
            : usual;
    }

    /// <summary>
    /// Whether another group member is giving the combatant a command. The player then chooses the
    /// combatant's action during that member's turn.
    /// </summary>
    public bool IsCommanded => battleMenu is { CommandedBy: not null };

    public void ShowBattleMenu()
    {
        if (BattleMenu is not { } menu)
            return;
        Actions.IsChoosing = true;
        Tarv.Battle.AddMenuUser(this);
        // Only one combatant at a time can have an open battle menu, so the others wait. If this combatant's own
        // menu is still closing, it opens again immediately.
        if (Tarv.Battle.GetMenuUser() == this)
            menu.Show();
    }

    public void EndBattleMenu(bool cancel)
    {
        if (battleMenu == null || !Actions.IsChoosing)
            return;
        var isAsked = Actions.IsAsked;
        battleMenu.Close();
        if (!cancel)
            return;
        Actions.IsChoosing = false;
        // If the player was only examining the grid or aiming between two turns, there is no turn to take back.
        if (!isAsked)
            return;
        Actions.IsWaiting = false;
        Tarv.Battle.BattleMenuCanceled(this);
    }

    /// <summary>
    /// The box with a text about the combatant's action, such as "Wolf attacks"; null if there is none. If
    /// <see cref="BattleTextsSettings.queueInfos"/> is true, a new box waits until the earlier ones have
    /// closed. Otherwise it replaces the current one.
    /// </summary>
    public GUIBox? BattleInfo
    {
        get => battleInfo is [var first, ..] ? first : null;
        set
        {
            if (value != null)
                Tarv.GUI.AddNotification(ref battleInfo, value, Tarv.BattleTexts.queueInfos);
        }
    }

    #endregion

    #region Chances and limits

    public float GetCounterChance(Combatant target) => Setting.counterChance.GetValue(this, target) + Status.GetCounterBonus();

    /// <param name="user">The attacker, whose action this combatant may block.</param>
    public float GetBlockChance(Combatant user) => Setting.blockChance.GetValue(user, this) + Status.GetBlockBonus();

    public float GetEscapeChance() => Tarv.BattleSettings.escapeChance.GetValue(this, this) + Status.GetEscapeBonus();

    /// <summary>Returns how much the combatant's inventory can hold in total; infinite if the project sets no limit.</summary>
    public float GetInventoryLimit() => Tarv.InventorySettings is { limit: true, limitValue: { } limit }
        ? limit.GetValue(this, this) + Status.GetItemLimitBonus() : float.PositiveInfinity;

    #endregion

    #region Status effects

    public bool CanApplyEffect(int effectID) =>
        Setting.autoEffects.CanApplyEffect(this, effectID) && Tarv.Classes.Get(ClassID).autoEffects.CanApplyEffect(this, effectID)
        && Status.CanApplyEffect(effectID) && Equipment.CanApplyEffect(effectID) && Abilities.CanApplyEffect(effectID);

    public bool CanRemoveEffect(int effectID) =>
        Setting.autoEffects.CanRemoveEffect(this, effectID) && Tarv.Classes.Get(ClassID).autoEffects.CanRemoveEffect(this, effectID)
        && Status.CanRemoveEffect(effectID) && Equipment.CanRemoveEffect(effectID) && Abilities.CanRemoveEffect(effectID);

    public void UseAttackEffects(Combatant target)
    {
        Tarv.Classes.Get(ClassID).autoEffects.UseAttackEffects(this, target);
        Setting.autoEffects.UseAttackEffects(this, target);
        Abilities.UseAttackEffects(target);
        Equipment.UseAttackEffects(target);
        Status.UseAttackEffects(target);
    }

    public void UseDefenceEffects(Combatant target)
    {
        Tarv.Classes.Get(ClassID).autoEffects.UseDefenceEffects(this, target);
        Setting.autoEffects.UseDefenceEffects(this, target);
        Abilities.UseDefenceEffects(target);
        Equipment.UseDefenceEffects(target);
        Status.UseDefenceEffects(target);
    }

    #endregion

    #region Battle events that animate the combatant's actions

    public void GetDefendEvent(List<BattleEvent> list) => Add(Setting.animateDefend, Setting.defendEvent, list);

    public void GetEscapeEvent(List<BattleEvent> list) => Add(Setting.animateEscape, Setting.escapeEvent, list);

    public void GetDeathEvent(List<BattleEvent> list) => Add(Setting.animateDeath, Setting.deathEvent, list);

    public void GetNoneEvent(List<BattleEvent> list) => Add(Setting.animateNone, Setting.noneEvent, list);

    public void GetRetreatEvent(List<BattleEvent> list) => Add(Setting.animateRetreat, Setting.retreatEvent, list);

    public void GetEnterBattleEvent(List<BattleEvent> list) => Add(Setting.animateEnterBattle, Setting.enterBattleEvent, list);

    public void GetJoinBattleEvent(List<BattleEvent> list) => Add(Setting.animateJoinBattle, Setting.joinBattleEvent, list);

    public void GetGridMoveBattleEvent(List<BattleEvent> list)
    {
        var general = Tarv.BattleSystem.gridSettings.moveCommand;
        Add(Setting.ownGridMoveAnimation ? Setting.animateGridMove : general.animate,
            Setting.ownGridMoveAnimation ? Setting.gridMoveEvent : general.battleEvent, list);
    }

    private void Add(bool isUsed, BattleAnimation[] events, List<BattleEvent> list)
    {
        if (isUsed)
            foreach (var entry in events)
                entry.GetEvent(list, this);
    }

    public FactionEventSetting TurnStartEvents =>
        OwnOrDefault.Of(Setting.ownTurnStartEvents, Setting.turnStartEvents, Tarv.BattleSettings.turnStartEvents);

    public FactionEventSetting TurnEndEvents =>
        OwnOrDefault.Of(Setting.ownTurnEndEvents, Setting.turnEndEvents, Tarv.BattleSettings.turnEndEvents);

    #endregion

    /// <summary>Returns the combatant's portrait of the given type, or null if there is none.</summary>
    public IPortrait? GetPortrait(int typeID)
    {
        if (Setting.GetPortrait(typeID) is not { } portrait)
            return null;
        if (!portrait.CanSetPrefab)
            return portrait;
        filmedPortraits ??= [];
        if (!filmedPortraits.TryGetValue(portrait, out var filmed))
            filmedPortraits[portrait] = filmed = new(this, portrait);
        var due = -1;
        filmed.SetPrefab(Setting.GetPrefab(this, ref due));
        return filmed;
    }

    /// <summary>The combatant's bestiary entry; null until <see cref="FindBestiaryEntry"/> has found one.</summary>
    public BestiaryEntry? Bestiary { get; set; }

    public void FindBestiaryEntry() => Bestiary ??= Tarv.Game.Bestiary.GetEntry(this);
}
