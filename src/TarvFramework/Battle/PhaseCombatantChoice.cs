using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player pick which member acts next in its faction's phase.</summary>
public class PhaseCombatantChoice : BaseData, IChoice
{
    /// <summary>The player picks who chooses next; else the order is fixed.</summary>
    public bool useCombatantChoice = true;
    public bool showSelectionBox = true;

    /// <summary>The first member is picked at once.</summary>
    public bool autoSelect;

    /// <summary>A single member is picked at once.</summary>
    public bool autoSelectOne;

    /// <summary>Of members in the scene.</summary>
    public bool allowClicking = true;

    /// <summary>Also while somebody is choosing.</summary>
    public bool allowClickingWhileSelected;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Who can't choose is left out; else inactive.</summary>
    public bool onlyAvailable;
    public bool keepOpen;
    public ChoiceMessage message = new();
    public bool addEndPhase;

    /// <summary>In the list; else last.</summary>
    public bool endPhaseFirst;
    public LanguageInfoButton? endPhaseButton;

    /// <summary>Overrules the default layout of combatants' buttons.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;
    public bool useKeys;
    [TarvEditorInfo(TarvDataType.InputKey)] public int endPhaseKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextCombatantKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int previousCombatantKeyID;
    public SoundClip? endPhaseClip;
    public float endPhaseVolume = 1;
    public SoundClip? changeCombatantClip;
    public float changeCombatantVolume = 1;

    public void Show(List<Combatant> combatants) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void PlayEndPhaseClip() => throw new NotImplementedException();

    public void PlayChangeCombatantClip() => throw new NotImplementedException();

    /// <summary>Forgets the members that were offered.</summary>
    public void Clear() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) { }
}
