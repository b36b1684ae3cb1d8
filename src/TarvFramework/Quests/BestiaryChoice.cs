using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>Shows what is known of a combatant, page by page, in a box that can also ask for an answer.</summary>
public class BestiaryChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Hides while the pointer is over another box.</summary>
    public bool uiHidesBox;

    public bool showOkButton;
    public bool showCancelButton;

    /// <summary>Shows only what the bestiary knows.</summary>
    public bool useBestiaryInfo = true;

    public bool atCombatantObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new();

    /// <param name="callback">Hears once the box has closed whether it was accepted.</param>
    /// <param name="customTick">Asked every frame whether it has used the player's input.</param>
    public virtual void Show(Combatant? combatant, bool isAcceptDialogue, bool canCancel, NotifyBool? callback, NotifyCheck? customTick) =>
        throw new NotImplementedException();

    public virtual void Show() => throw new NotImplementedException();

    /// <summary>Turns the pages, around at both ends.</summary>
    public void ChangeEntryPage(int change) => throw new NotImplementedException();

    /// <summary>The callback hears nothing.</summary>
    public void Close() => throw new NotImplementedException();

    public virtual bool ShowOKButton(GUIBox origin) => showOkButton;

    public virtual bool ShowCancelButton(GUIBox origin) => showCancelButton;

    public virtual bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public virtual bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public virtual bool Tick(GUIBox origin) => throw new NotImplementedException();

    public virtual bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public virtual bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public virtual void Closed(GUIBox origin) => throw new NotImplementedException();

    public virtual void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public virtual void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>Shows what the bestiary knows of a combatant during an event, which goes on when the box closes.</summary>
public class BestiaryEventChoice : BaseData, IChoice
{
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showOkButton;
    public bool showCancelButton;
    public bool atCombatantObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new();

    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void ChangeEntryPage(int change) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => showOkButton;

    public bool ShowCancelButton(GUIBox origin) => showCancelButton;

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    /// <summary>The OK button turns to the next page.</summary>
    public void ChoiceSelected(int index, GUIBox origin) => ChangeEntryPage(1);

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
