using System;
using Halden;

namespace TarvFramework;

public class StatusEffect : IContent, IContentSimple, ISaveData
{
    public StatusEffect(int index) => throw new NotImplementedException();

    public StatusEffect(DataObject data, Combatant owner) => throw new NotImplementedException();

    public void ReApply(Combatant user, StatusEffectCast cast) => throw new NotImplementedException();

    public void RemoveEffect(Combatant target, bool force) => throw new NotImplementedException();

    public void StopEffect(Combatant target) => throw new NotImplementedException();

    public void ResetChange(Combatant target) => throw new NotImplementedException();

    public void TurnCheck(bool turnStart) => throw new NotImplementedException();

    public void TimeCheck(float t) => throw new NotImplementedException();

    public bool CanChangeStatusValue(int index, int change) => throw new NotImplementedException();

    public void RemainingTimeHUD(int decimals, string noTimeText) => throw new NotImplementedException();

    public Combatant User(Combatant combatant) => throw new NotImplementedException();

    public StatusEffectSetting Setting => throw new NotImplementedException();

    public int RealID => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public void AddPrefabs(Combatant c) => throw new NotImplementedException();

    public void DestroyPrefabs() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

public class StatusEffectSorter
{
    public void Compare(Combatant x, Combatant y) => throw new NotImplementedException();
}
