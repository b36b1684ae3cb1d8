using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum HUDInfoClickType { None = 0, GlobalEvent = 1, MenuScreen = 2 }

/// <summary>
/// Text in a HUD, which can react to clicks. It can contain codes, for example "#currency.inventory0#" for the player's money.
/// <see cref="TextCode"/> lists all codes.
/// </summary>
public class HUDText : HUDElement
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();
    public bool useRequirements;
    public VariableCondition? variableCondition;

    /// <summary>What happens when the player clicks on the text. For example, it can open a menu screen.</summary>
    public HUDInfoClickType clickType;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int globalEventID;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int callScreenID;

    /// <summary>Whether a click closes the menu screen <see cref="callScreenID"/> if that is already open.</summary>
    public bool closeScreen;

    /// <summary>Whether a click opens the menu screen only if the requirement <see cref="screenReqID"/> is met.</summary>
    public bool screenUseReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int screenReqID;
    public SoundClip? clickClip;
    public float clickVolume = 1;

    private bool IsShown => !useRequirements || variableCondition?.CheckVariables() != false;

    /// <summary>The text, in which codes are replaced by their current values; null while the condition for showing it isn't met.</summary>
    internal string? Shown => IsShown ? TextHelper.ReplaceSpecials(text.Spoken()) : null;

    public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) =>
        IsShown ? StatusTextHUD.Lay(text.Spoken(), box, bounds, lineSpacing, alignment, vAlignment, textFormat) : null;

    public override bool CheckClick(Combatant? owner, Vector2 position)
    {
        if (clickType == HUDInfoClickType.None)
            return false;
        var isDone = clickType == HUDInfoClickType.GlobalEvent || CallScreen(owner, callScreenID, closeScreen, screenUseReq ? screenReqID : null);
        if (isDone)
            MenuAudioClips.Play(clickClip, clickVolume);
        if (clickType == HUDInfoClickType.GlobalEvent)
            Tarv.GlobalEvents.CallGlobalEvent(globalEventID, null);
        return true;
    }
}
