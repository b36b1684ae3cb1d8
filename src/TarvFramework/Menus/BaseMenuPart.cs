using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>A part of a menu screen, usually with its own GUI boxes. The same object is shown each time the screen opens.</summary>
public abstract class BaseMenuPart : CoreMenuPart
{
    /// <summary>The screen that contains the part. It is set before the part is shown.</summary>
    public MenuScreen? Screen { get; set; }

    /// <summary>Whether items and abilities are used on the combatant for whom the screen is open, without asking for a target.</summary>
    public virtual bool OnScreenCombatant => false;

    /// <summary>Forgets which entry the player has selected, so that the part starts with its first entry again.</summary>
    public virtual void ResetSelection() { }

    /// <returns>Whether the part has shown a description. If not, the screen tries the next part.</returns>
    public virtual bool ShowFirstDescription() => false;

    /// <returns>Whether the part has taken the focus, so that the player's keys now control it. If
    /// not, the screen tries the next part.</returns>
    public virtual bool FocusFirst() => false;

    public abstract bool IsFocused();

    /// <summary>Updates the content of all open boxes of the part.</summary>
    public abstract void Refresh();

    public abstract void Show(MenuScreen screen);

    /// <summary>Called when the screen has switched to another combatant.</summary>
    public abstract void ChangeCombatant(Combatant? old);

    /// <summary>Closes the part without animations.</summary>
    public abstract void CloseImmediate();

    public abstract void Close();

    /// <summary>Whether all boxes of the part have finished opening. Also true if the part has no open boxes.</summary>
    public abstract bool IsOpened { get; }

    public abstract bool IsClosed { get; }

    /// <summary>Whether the part can take the focus.</summary>
    public virtual bool Controlable => false;

    /// <summary>Called when the player has finished choosing a combatant for this part.</summary>
    /// <param name="canceled">Whether the player has cancelled instead of choosing a combatant.</param>
    public virtual void CombatantChoiceClosed(bool canceled) { }

    public virtual void SubMenuClosed(bool canceled) { }
}

public static class MenuPartHelper
{
    /// <summary>Returns the parts that an editor offers for menu screens, sorted by title.</summary>
    public static List<KeyValuePair<Type, NodeInfo>> GetParts() =>
        [.. NodeInfo.In(typeof(BaseMenuPart).Namespace, ProgramCode.Assemblies()).OrderBy(static part => part.Value.help[0], StringComparer.Ordinal)];
}
