using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A status effect that a combatant has at the moment.</summary>
public class StatusEffect : IContent, ISaveData
{
    public StatusEffect(int index) => throw new NotImplementedException();

    /// <summary>From a saved game.</summary>
    public StatusEffect(DataObject data, Combatant owner) => throw new NotImplementedException();

    public StatusEffectSetting Setting => throw new NotImplementedException();

    /// <summary>Who applied it.</summary>
    public Combatant? User => throw new NotImplementedException();

    /// <summary>What it came from, as an ability or equipment.</summary>
    public object? Source => throw new NotImplementedException();

    /// <summary>False when the effect has missed or something keeps it away.</summary>
    public bool ApplyEffect(Combatant? user, Combatant target, StatusEffectCast? cast, bool force, object? source) => throw new NotImplementedException();

    public void ReApply(Combatant? user, StatusEffectCast? cast) => throw new NotImplementedException();

    /// <summary>Ends it unless something keeps it on.</summary>
    public void RemoveEffect(Combatant target, bool force) => throw new NotImplementedException();

    public void StopEffect(Combatant target) => throw new NotImplementedException();

    /// <summary>Puts its changes back after the combatant's values were summed anew.</summary>
    public void ResetChange(Combatant target) => throw new NotImplementedException();

    public void TurnCheck(bool turnStart) => throw new NotImplementedException();

    public void TimeCheck(float t) => throw new NotImplementedException();

    public bool CanChangeStatusValue(int index, int change) => throw new NotImplementedException();

    /// <summary>Percent.</summary>
    public float GetEffectAbsorb(int index, int change) => throw new NotImplementedException();

    public int GetStackedCount() => throw new NotImplementedException();

    public string RemainingTimeHUD(int decimals, string noTimeText) => throw new NotImplementedException();

    public void AddPrefabs(Combatant c) => throw new NotImplementedException();

    public void DestroyPrefabs() => throw new NotImplementedException();

    public int RealID => throw new NotImplementedException();

    public int ID => RealID;

    public int TypeID => Setting.typeID;

    public IContentSimple? GetTypeContent() => Tarv.StatusEffectTypes.Get(TypeID);

    public string GetInfo(Combatant? c) => "";

    public string GetName() => Setting.GetName();

    public string GetDescription() => Setting.GetDescription();

    public string GetIconTextCode() => Setting.GetIconTextCode();

    public Texture? GetIcon() => Setting.GetIcon();

    public GuiContent GetContent() => Setting.GetContent();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>By priority, then by the effects' order in the project.</summary>
public class StatusEffectSorter : IComparer<StatusEffect>
{
    public int Compare(StatusEffect? x, StatusEffect? y) =>
        x!.Setting.priority.CompareTo(y!.Setting.priority) is not 0 and var order ? order : x.RealID.CompareTo(y.RealID);
}
