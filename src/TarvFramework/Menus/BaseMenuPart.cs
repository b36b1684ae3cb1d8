using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>
/// One part of a menu screen, usually with boxes of its own. It is made with the screen's definition and shown anew with
/// each opening.
/// </summary>
public abstract class BaseMenuPart : CoreMenuPart
{
    /// <summary>The screen that owns the part, set before it is shown.</summary>
    public MenuScreen? Screen { get; set; }

    /// <summary>Things are used on the screen's user, without a choice of target.</summary>
    public virtual bool OnScreenCombatant => false;

    /// <summary>Forgets a remembered selection.</summary>
    public virtual void ResetSelection() { }

    /// <returns>The part has something to describe.</returns>
    public virtual bool ShowFirstDescription() => false;

    /// <returns>The part has taken the focus.</returns>
    public virtual bool FocusFirst() => false;

    public abstract bool IsFocused();

    /// <summary>Builds the content of the open boxes anew.</summary>
    public abstract void Refresh();

    public abstract void Show(MenuScreen screen);

    /// <summary>The screen has another user now.</summary>
    public abstract void ChangeCombatant(Combatant? old);

    /// <summary>Without animation.</summary>
    public abstract void CloseImmediate();

    public abstract void Close();

    /// <summary>All boxes have finished opening, or there is none.</summary>
    public abstract bool IsOpened { get; }

    public abstract bool IsClosed { get; }

    /// <summary>The part can take the focus.</summary>
    public virtual bool Controlable => false;

    /// <param name="canceled">Nobody was chosen.</param>
    public virtual void CombatantChoiceClosed(bool canceled) { }

    public virtual void SubMenuClosed(bool canceled) { }
}

public static class MenuPartHelper
{
    /// <summary>The parts that an editor offers for menu screens, by their titles.</summary>
    public static List<KeyValuePair<Type, NodeInfo>> GetParts() =>
        [.. NodeInfo.In(typeof(BaseMenuPart).Namespace, ProgramCode.Assemblies()).OrderBy(static part => part.Value.help[0], StringComparer.Ordinal)];
}
