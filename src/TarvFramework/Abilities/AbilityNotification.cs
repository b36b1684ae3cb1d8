using Halden;

namespace TarvFramework;

/// <summary>
/// A notification that an ability was learned or forgotten. In its text, "%n", "%d" and "%i" stand for the ability's name, description and
/// icon; "%un", "%ud" and "%ui" for the combatant's; "%" for the level.
/// </summary>
public class AbilityNotification : BaseNotification
{
    public AbilityNotification() { }

    public AbilityNotification(string text) : base(text) { }

    /// <summary>Shows the notification, but only for members of the player's group.</summary>
    public void Show(Combatant? user, AbilityShortcut? ability)
    {
        if (IsOn && user?.IsPlayerControlled() == true)
            Show(ability, text => text.FillContent(ability).FillContent(user, "u").Fill(("%", Culture.Text(ability?.Level ?? 0))));
    }
}
