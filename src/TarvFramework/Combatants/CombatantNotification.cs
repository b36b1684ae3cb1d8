using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A notification about a combatant, with a sound and a box. "%n" in its texts is the combatant's name.</summary>
public class CombatantNotification : BaseNotification
{
    /// <summary>
    /// Whether the notification appears beside the combatant's object or its child
    /// <see cref="childName"/>, instead of at the GUI box's own position.
    /// </summary>
    public bool atCombatant;
    public string childName = "";

    /// <summary>
    /// The notification's offset from the combatant, in pixels of the GUI; used only if <see cref="atCombatant"/> is true.
    /// </summary>
    public Vector2 offset;

    public CombatantNotification() { }

    public CombatantNotification(string text) : base(text) { }

    public string GetText(Combatant combatant, string text)
    {
        var (type, trade) = (combatant.GetTypeContent(), Tarv.Classes.Get(combatant.ClassID));
        return combatant.Faction.ReplaceFactionTexts(text
            .FillContent(combatant).FillContent(type, "t").FillContent(trade, "c")
            .Fill(("%lvl", Culture.Text(combatant.Level)), ("%clvl", Culture.Text(combatant.ClassLevel))));
    }

    public void Show(Combatant combatant)
    {
        if (Begin(combatant.GetPortrait, text => GetText(combatant, text)) is not { } box)
            return;
        if (atCombatant && TransformHelper.GetChildObject(childName, combatant.SpawnedObject).Alive() is { } place)
            (box.BaseOffset, box.AtObject) = (offset, place);
        Tarv.GUI.PlayerGroupNotification = box;
    }
}

/// <summary>Notifications about combatants who join or leave the player's group.</summary>
public class PlayerGroupNotifications : BaseData
{
    public CombatantNotification joinGroup = new("%n joines the group.");
    public CombatantNotification leaveGroup = new("%n leaves the group.");
}
