using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player pick which member acts next in a faction's phase.</summary>
public class PhaseCombatantChoice : BaseData, IChoice
{
    /// <summary>
    /// Whether the player picks which member acts next. Otherwise the members act in the order that the battle system's settings define.
    /// </summary>
    [TarvEditorHelp("Use Combatant Choice")] public bool useCombatantChoice = true;
    [TarvEditorHelp("Show Selection Box")] public bool showSelectionBox = true;

    /// <summary>Whether the first member in the list is picked automatically each time, so that the player is never asked.</summary>
    [TarvEditorHelp("Auto Select")] public bool autoSelect;

    /// <summary>Whether the only remaining member is picked automatically, without asking the player.</summary>
    [TarvEditorHelp("Auto Select One")] public bool autoSelectOne;

    /// <summary>Whether the player can click on members in the scene to pick them.</summary>
    [TarvEditorHelp("Allow Clicking")] public bool allowClicking = true;

    /// <summary>
    /// Whether the player can switch to another member by a click while one is choosing an action; used
    /// only if <see cref="allowClicking"/> is true.
    /// </summary>
    [TarvEditorHelp("While Selected")] public bool allowClickingWhileSelected;
    [TarvEditorHelp("GUI Box"), TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether members who can't choose an action now are hidden. Otherwise the list shows them with inactive buttons.</summary>
    [TarvEditorHelp("Only Available")] public bool onlyAvailable;

    /// <summary>Whether the list stays open while the picked member chooses an action.</summary>
    [TarvEditorHelp("Keep Open")] public bool keepOpen;
    [TarvEditorHelp("Content Settings")] public ChoiceMessage message = new();
    [TarvEditorHelp("Add End Phase")] public bool addEndPhase;

    /// <summary>
    /// Whether the button that ends the phase comes first in the list, instead of last; used only if <see cref="addEndPhase"/> is true.
    /// </summary>
    [TarvEditorHelp("First Element")] public bool endPhaseFirst;
    public LanguageInfoButton? endPhaseButton;

    /// <summary>
    /// Whether the members' buttons have the layout in <see cref="combatantChoice"/>, instead of the one in the text display settings.
    /// </summary>
    [TarvEditorHelp("Own Layout")] public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    /// <summary>Whether the player can also use keys to end the phase, or to pick the next or previous member.</summary>
    [TarvEditorHelp("Use Keys")] public bool useKeys;
    [TarvEditorHelp("End Phase Key"), TarvEditorInfo(TarvDataType.InputKey)] public int endPhaseKeyID;
    [TarvEditorHelp("Next Combatant Key"), TarvEditorInfo(TarvDataType.InputKey)] public int nextCombatantKeyID;
    [TarvEditorHelp("Previous Combatant Key"), TarvEditorInfo(TarvDataType.InputKey)] public int previousCombatantKeyID;
    [TarvEditorHelp("End Phase Clip")] public SoundClip? endPhaseClip;
    [TarvEditorHelp("End Phase Volume")] public float endPhaseVolume = 1;
    [TarvEditorHelp("Change Combatant Clip")] public SoundClip? changeCombatantClip;
    [TarvEditorHelp("Change Combatant Volume")] public float changeCombatantVolume = 1;

    private GUIBox? box;

    /// <summary>Index of the button that is highlighted or was chosen; −1 for none.</summary>
    private int current = -1;
    private string tmpTitle = "";

    /// <summary>ID of the faction whose members the player picks from. The text above the list can contain the faction's name.</summary>
    private int factionID;
    private List<Combatant> combatants = [];
    private readonly List<ChoiceContent> choice = [];

    /// <summary>The combatant of each button; null for the button that ends the phase.</summary>
    private readonly List<Combatant?> choiceCombatants = [];

    /// <summary>The members for the next box, which opens as soon as the current one has closed; null if no box is waiting.</summary>
    private List<Combatant>? waitList;

    private static PhaseBattle Battle => Tarv.BattleSystem.phase;

    private string Message
    {
        get
        {
            var faction = Tarv.Factions.Get(factionID);
            var text = message.GetMessage(out var title, faction.GetName(), faction.GetDescription(), faction.GetIconTextCode());
            tmpTitle = faction.ReplaceFactionTexts(title);
            return faction.ReplaceFactionTexts(text);
        }
    }

    public void Show(List<Combatant> combatants)
    {
        List<Combatant> offered = [.. combatants];
        // The new box has to wait until the old one has reported that it is closed. Only then does the player's pick count, and Closed clears
        // the lists that both boxes use.
        if (box != null && !GUIBox.IsActive(box))
        {
            waitList = offered;
            return;
        }
        Clear();
        if (autoSelect && offered.Count > 0 || autoSelectOne && offered.Count == 1)
        {
            Battle.CombatantSelected(offered[0]);
            return;
        }
        if (!showSelectionBox || offered.Count == 0)
            return;
        factionID = offered[0].Group.FactionID;
        this.combatants = offered;
        Show();
    }

    /// <summary>
    /// Opens the box in which the player picks who acts next. The box lists the combatants that were last
    /// passed to <see cref="Show(List{Combatant})"/>.
    /// </summary>
    public void Show()
    {
        CreateChoices();
        var text = Message;
        box = DialogueContent.Show(box, guiBoxID, text, tmpTitle, [.. choice], this, 0);
        SelectionChanged(0, box);
    }

    private void CreateChoices()
    {
        choice.Clear();
        choiceCombatants.Clear();
        if (addEndPhase && endPhaseFirst)
            AddEndPhase();
        var layout = ownCombatantChoice && combatantChoice != null ? combatantChoice : Tarv.TextDisplaySettings.combatantChoice;
        foreach (var combatant in combatants)
        {
            var canChoose = combatant.Actions.CanChoose;
            if (onlyAvailable && !canChoose)
                continue;
            var button = layout.GetChoiceContent(combatant);
            button.Active = canChoose;
            choice.Add(button);
            choiceCombatants.Add(combatant);
        }
        if (addEndPhase && !endPhaseFirst)
            AddEndPhase();
    }

    /// <summary>
    /// Whether the open list has to be shown again, because a member has become able or unable to choose an action since it was opened.
    /// </summary>
    public bool IsOutdated
    {
        get
        {
            if (GUIBox.IsActive(box))
                foreach (var combatant in combatants)
                    if (combatant.Actions.CanChoose != (choiceCombatants.IndexOf(combatant) is >= 0 and var index && choice[index].Active))
                        return true;
            return false;
        }
    }

    private void AddEndPhase()
    {
        choice.Add((endPhaseButton ?? new()).GetChoiceContent());
        choiceCombatants.Add(null);
    }

    /// <summary>Closes the box without picking anybody.</summary>
    public void Close()
    {
        waitList = null;
        // Forgets the member whom the player has just picked. Otherwise Closed would still report this
        // choice, although the battle may be over by then.
        current = -1;
        if (!GUIBox.IsActive(box))
            return;
        foreach (var combatant in combatants)
            TargetHelper.Blink(combatant, false);
        box!.InitOut();
    }

    /// <summary>
    /// Called when a member begins to choose an action, and when the phase ends. If <see cref="keepOpen"/> is true, the list of members
    /// stays open until the phase ends. Otherwise, it closes immediately.
    /// </summary>
    public void EndPick(bool isPhaseOver)
    {
        if (isPhaseOver || !keepOpen)
        {
            Close();
            return;
        }
        waitList = null;
        // If a battle menu is already open, its box gets the focus, so that the player's keys work there.
        if (Tarv.Battle.GetMenuUser()?.BattleMenu?.Box is { } aiming)
            Tarv.GUI.Focus = aiming;
    }

    public void PlayEndPhaseClip() => MenuAudioClips.Play(endPhaseClip, endPhaseVolume);

    public void PlayChangeCombatantClip() => MenuAudioClips.Play(changeCombatantClip, changeCombatantVolume);

    /// <summary>Forgets which members the player could choose from.</summary>
    public void Clear()
    {
        choice.Clear();
        choiceCombatants.Clear();
        tmpTitle = "";
        combatants = [];
        waitList = null;
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public bool IsCancelButtonActive(GUIBox origin) => false;

    /// <summary>
    /// Returns true while a member is choosing an action. The list may still be open then, but has to ignore the player's keys.
    /// </summary>
    public bool Tick(GUIBox origin) => Battle.SelectingCombatant is { Actions.IsChoosing: true };

    private void Blink(bool on)
    {
        if (current >= 0 && current < choiceCombatants.Count && choiceCombatants[current] is { } combatant)
            TargetHelper.Blink(combatant, on);
    }

    public void SelectionChanged(int index, GUIBox origin)
    {
        Blink(false);
        current = index;
        Blink(true);
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        Blink(false);
        current = index;
        Blink(false);
        if (!keepOpen)
        {
            origin.InitOut();
            return;
        }
        Pick();
    }

    private void Pick()
    {
        if (current >= 0 && current < choiceCombatants.Count)
            Battle.CombatantSelected(choiceCombatants[current]);
    }

    public void Closed(GUIBox origin)
    {
        box = null;
        Pick();
        var waiting = waitList;
        Clear();
        if (waiting != null)
            Show(waiting);
    }

    public bool CanCancel(GUIBox origin) => false;
}
