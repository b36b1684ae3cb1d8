using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A notification about a combatant, with a sound and a box. "%n" in its texts is the combatant's name.</summary>
public class CombatantNotification : BaseData
{
    /// <summary>Whether the notification comes with a sound.</summary>
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How long the notification stays, in seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;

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
    public bool useTitle;

    /// <summary>
    /// The notification's title in each language, with the same codes as <see cref="text"/>; used only if <see cref="useTitle"/> is true.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public CombatantNotification() { }

    public CombatantNotification(string text) => this.text = PerLanguage.Text(text);

    public string GetText(Combatant combatant, string text)
    {
        var (type, trade) = (combatant.GetTypeContent(), Tarv.Classes.Get(combatant.ClassID));
        return combatant.Faction.ReplaceFactionTexts(text
            .FillContent(combatant).FillContent(type, "t").FillContent(trade, "c")
            .Fill(("%lvl", Culture.Text(combatant.Level)), ("%clvl", Culture.Text(combatant.ClassLevel))));
    }

    public void Show(Combatant? combatant)
    {
        if (playSound)
            MenuAudioClips.Play(audioClip, volume);
        if (combatant == null || !show)
            return;
        Tarv.GUI.PlayerGroupNotification = Tarv.GUI.CreateInfoBox(
            GetText(combatant, text.Spoken()), useTitle ? GetText(combatant, title.Spoken()) : "", guiBoxID, visibleTime,
            showPortrait ? combatant.GetPortrait(portraitTypeID) : null,
            atCombatant ? TransformHelper.GetChildObject(childName, combatant.SpawnedObject) : null, atCombatant ? offset : default);
    }
}

/// <summary>Notifications about combatants who join or leave the player's group.</summary>
public class PlayerGroupNotifications : BaseData
{
    public CombatantNotification joinGroup = new("%n joines the group.");
    public CombatantNotification leaveGroup = new("%n leaves the group.");
}
