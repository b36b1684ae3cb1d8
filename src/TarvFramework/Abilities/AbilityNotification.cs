using Halden;

namespace TarvFramework;

/// <summary>
/// Tells the player that an ability was learned or forgotten. Codes: "%n", "%d", "%i" the ability's name, description and
/// icon, "%un", "%ud", "%ui" the user's, "%" the level.
/// </summary>
public class AbilityNotification : BaseNotification
{
    public AbilityNotification() { }

    public AbilityNotification(string text) : base(text) { }

    /// <summary>For members of the player's group alone.</summary>
    public void Show(Combatant? user, AbilityShortcut? ability)
    {
        if (IsOn && user?.IsPlayerControlled() == true)
            Show(ability, text => text.FillContent(ability).FillContent(user, "u").Fill(("%", Culture.Text(ability?.Level ?? 0))));
    }
}
