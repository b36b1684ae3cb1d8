using System;
using Halden;

namespace TarvFramework;

// Contents whose subsystems are still to be written, with what others read of them.

public abstract class UnbuiltContent : IContent
{
    public virtual bool HasVariables => throw new NotImplementedException();
    public virtual VariableHandler Variables => throw new NotImplementedException();
    public virtual int ID => throw new NotImplementedException();
    public virtual int TypeID => throw new NotImplementedException();
    public virtual string GetName() => throw new NotImplementedException();
    public virtual string GetDescription() => throw new NotImplementedException();
    public virtual string GetIconTextCode() => throw new NotImplementedException();
    public virtual Texture? GetIcon() => throw new NotImplementedException();
    public virtual GuiContent GetContent() => throw new NotImplementedException();
    public virtual IContentSimple? GetTypeContent() => throw new NotImplementedException();
    public virtual string GetInfo(Combatant? c) => throw new NotImplementedException();
}

/// <summary>Anything that a shortcut slot, a menu or an inventory holds and can use.</summary>
public interface IShortcut : IContent, CoreIShortcut;

/// <summary>An ability of a combatant.</summary>
public class AbilityShortcut : UnbuiltContent, IShortcut;

/// <summary>A stack of items.</summary>
public class ItemShortcut : UnbuiltContent, IShortcut;

/// <summary>A stack of weapons or armour.</summary>
public class EquipShortcut : UnbuiltContent, IShortcut;

/// <summary>What a combatant does in a battle.</summary>
public abstract class BaseAction
{
    /// <summary>The ability or item that the action was made of; none for other actions.</summary>
    public virtual object? GetSelectedData() => null;
}
