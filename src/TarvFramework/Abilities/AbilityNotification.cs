using Halden;

namespace TarvFramework;

/// <summary>
/// A notification that an ability was learned or forgotten. In its text, "%n", "%d" and "%i" are the ability's name, description and icon,
/// "%un", "%ud" and "%ui" those of the combatant, and "%" the ability's level.
/// </summary>
public class AbilityNotification : BaseNotification
{
    public AbilityNotification() { }

    public AbilityNotification(string text) : base(text) { }

    /// <summary>Shows the notification. Does nothing if the combatant isn't in the player's group.</summary>
    public void Show(Combatant? user, AbilityShortcut? ability)
    {
        if (IsOn && user?.IsPlayerControlled() == true)
            Show(ability, text => text.FillContent(ability).FillContent(user, "u").Fill(("%", Culture.Text(ability?.Level ?? 0))));
    }
}
