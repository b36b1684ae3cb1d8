using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A sound and a box that tell something about a combatant; "%n" stands for its name.</summary>
public class CombatantNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;

    /// <summary>Show the box at the combatant's object, or at a child of it.</summary>
    public bool atCombatant;
    public string childName = "";
    public Vector2 offset;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public CombatantNotification() { }

    public CombatantNotification(string text) => this.text = PerLanguage.Text(text);

    public string GetText(Combatant combatant, string text) => throw new NotImplementedException();

    public void Show(Combatant combatant) => throw new NotImplementedException();
}

/// <summary>Tells the player who joins the group and who leaves it.</summary>
public class PlayerGroupNotifications : BaseData
{
    public CombatantNotification joinGroup = new("%n joines the group.");
    public CombatantNotification leaveGroup = new("%n leaves the group.");
}
