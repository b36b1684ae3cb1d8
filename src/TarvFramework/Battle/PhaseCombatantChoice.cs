using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class PhaseCombatantChoice : BaseData, IChoice, IChoiceSimple
{
    public bool useCombatantChoice = true;
    public bool showSelectionBox = true;
    public bool autoSelect;
    public bool autoSelectOne;
    public bool allowClicking = true;
    public bool allowClickingWhileSelected;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool onlyAvailable;
    public bool keepOpen;
    public ChoiceMessage message = new();
    public bool addEndPhase;
    public bool endPhaseFirst;
    public LanguageInfoButton? endPhaseButton;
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: endPhaseButton
    }

    public void Show(List<Combatant> combatants) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public ChoiceMessage Message => throw new NotImplementedException();

    public void PlayEndPhaseClip() => throw new NotImplementedException();

    public void PlayChangeCombatantClip() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();
}
