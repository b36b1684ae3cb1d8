using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What menus, texts, battles and the AI ask it.
public partial class Combatant
{
    public int ID => RealID;

    public int TypeID => Setting.typeID;

    /// <summary>Tells like enemies apart; stands behind the name.</summary>
    public string NameCount { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsAggressive { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>It leads its group.</summary>
    public bool IsLeader => Group.Leader == this;

    public FactionSetting Faction => Tarv.Factions.Get(Group.FactionID);

    /// <summary>None unless the player controls its group.</summary>
    public ActiveBattleMenu? BattleMenu => throw new NotImplementedException();

    public int BattleMenuID => throw new NotImplementedException();

    /// <summary>The first box that tells about its battle; writing queues one.</summary>
    public GUIBox? BattleInfo { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public FactionEventSetting TurnStartEvents => throw new NotImplementedException();

    public FactionEventSetting TurnEndEvents => throw new NotImplementedException();

    /// <summary>None before <see cref="FindBestiaryEntry"/> found one.</summary>
    public BestiaryEntry? Bestiary { get; set; }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => $"#combatant.icon{RealID}#";

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => Tarv.CombatantTypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    public void SetName(string n) => throw new NotImplementedException();

    public bool IsPlayerControlled() => Group.IsPlayerControlled();

    public bool IsAIControlled() => throw new NotImplementedException();

    public bool IsEnemy(Combatant? c) => c != null && Group.IsEnemy(c);

    /// <summary>What was done to it may make it aggressive.</summary>
    public void CheckAggressive(AggressionType aggressionType, Combatant? origin) => throw new NotImplementedException();

    public void ShowBattleMenu() => throw new NotImplementedException();

    public void EndBattleMenu(bool cancel) => throw new NotImplementedException();

    public float GetCounterChance(Combatant target) => throw new NotImplementedException();

    public float GetBlockChance(Combatant user) => throw new NotImplementedException();

    public float GetEscapeChance() => throw new NotImplementedException();

    /// <summary>Infinite without a limit.</summary>
    public float GetInventoryLimit() => throw new NotImplementedException();

    public bool CanApplyEffect(int effectID) => throw new NotImplementedException();

    public bool CanRemoveEffect(int effectID) => throw new NotImplementedException();

    public void UseAttackEffects(Combatant target) => throw new NotImplementedException();

    public void UseDefenceEffects(Combatant target) => throw new NotImplementedException();

    public void GetDefendEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetEscapeEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetDeathEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetNoneEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetRetreatEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetEnterBattleEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetJoinBattleEvent(List<BattleEvent> list) => throw new NotImplementedException();

    public void GetGridMoveBattleEvent(List<BattleEvent> list) => throw new NotImplementedException();

    /// <summary>None without a portrait of that type.</summary>
    public IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public void FindBestiaryEntry() => throw new NotImplementedException();
}
