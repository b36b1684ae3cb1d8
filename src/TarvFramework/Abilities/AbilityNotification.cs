using System;
using Halden;

namespace TarvFramework;

/// <summary>Tells the player that an ability was learned or forgotten.</summary>
public class AbilityNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;

    /// <summary>Opens a box for some time.</summary>
    public bool show;

    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;

    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Codes: "%n", "%d", "%i" the ability's name, description and icon, "%un", "%ud", "%ui" the user's, "%" the level.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public AbilityNotification() { }

    public AbilityNotification(string text) => this.text = PerLanguage.Text(text);

    /// <summary>For members of the player's group alone.</summary>
    public void Show(Combatant? user, AbilityShortcut? ability)
    {
        if ((playSound || show) && user?.IsPlayerControlled() == true)
            throw new NotImplementedException();
    }
}
