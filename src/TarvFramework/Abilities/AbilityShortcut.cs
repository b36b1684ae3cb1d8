using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>An ability of a combatant.</summary>
public class AbilityShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut, IMarkNewContent
{
    public DataObject? variables;

    protected AbilityShortcut() { }

    public AbilityShortcut(int id, int lvl, object type) => throw new NotImplementedException();

    public virtual AbilityActionType Type => throw new NotImplementedException();

    public virtual int ID => throw new NotImplementedException();

    public virtual int Level { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual bool IsTemporary { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public virtual bool HasVariables => throw new NotImplementedException();

    public virtual VariableHandler Variables => throw new NotImplementedException();

    public virtual object? GetCopy(int quantity) => throw new NotImplementedException();

    public virtual bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public virtual int Quantity => throw new NotImplementedException();

    public virtual int BuyPrice => throw new NotImplementedException();

    public virtual int SellPrice => throw new NotImplementedException();

    public virtual object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public virtual string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public virtual bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public virtual bool CanUse => throw new NotImplementedException();

    public virtual bool IsDropable => throw new NotImplementedException();

    public virtual bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public virtual string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public virtual bool TargetEnemy => throw new NotImplementedException();

    public virtual bool GroupTarget => throw new NotImplementedException();

    public virtual List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public virtual bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public virtual object? GetPortrait(int typeID) => throw new NotImplementedException();

    public virtual int TypeID => throw new NotImplementedException();

    public virtual IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public virtual string GetInfo(Combatant? c) => throw new NotImplementedException();

    public virtual string GetName() => throw new NotImplementedException();

    public virtual string GetDescription() => throw new NotImplementedException();

    public virtual string GetIconTextCode() => throw new NotImplementedException();

    public virtual Texture? GetIcon() => throw new NotImplementedException();

    public virtual GuiContent GetContent() => throw new NotImplementedException();

    public virtual void LoadGame(DataObject? data) => throw new NotImplementedException();

    public virtual void UnmarkID(int id) => throw new NotImplementedException();

    public virtual bool IsNewContent => throw new NotImplementedException();

    public virtual IShortcut GetCopy() => throw new NotImplementedException();

    public virtual bool IsEqual() => throw new NotImplementedException();

    public virtual DragInfo GetDrag() => throw new NotImplementedException();

    public virtual string GetLevelUpCostString() => throw new NotImplementedException();

    public virtual bool IsUseable() => throw new NotImplementedException();

    public virtual bool Use() => throw new NotImplementedException();

    public virtual string GetReuseTimeText() => throw new NotImplementedException();

    public virtual List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public virtual bool CanTarget() => throw new NotImplementedException();

    public virtual IPortrait? GetPortrait() => throw new NotImplementedException();

    public virtual string GetInfo() => throw new NotImplementedException();

    public virtual void LoadGame() => throw new NotImplementedException();

    public virtual DataObject SaveGame() => throw new NotImplementedException();
}

public interface IMarkNewContent
{
    void UnmarkID(int id);

    bool IsNewContent { get; }
}
