using System;
using System.Numerics;

namespace TarvFramework;

public class BestiaryChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool uiHidesBox;
    public bool showOkButton;
    public bool showCancelButton;
    public bool useBestiaryInfo = true;
    public bool atCombatantObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool showPortrait;
    public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new(); // TODO starts as: page keys with their defaults and one page

    public virtual void Show(Combatant combatant, bool isAcceptDialogue, bool canCancel, NotifyBool callback, NotifyCheck customTick) => throw new NotImplementedException();

    public virtual void Show() => throw new NotImplementedException();

    public virtual void ChangeEntryPage(int change) => throw new NotImplementedException();

    public virtual void Close() => throw new NotImplementedException();

    public virtual bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public virtual void Tick() => throw new NotImplementedException();

    public virtual void UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public virtual void NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public virtual void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public virtual void OutOfBoxClick(Vector3 vector) => throw new NotImplementedException();
}

public class BestiaryEventChoice : BaseData
{
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting? entry;
    public int box;
    public int current;
    public int next = -1;

    public void Show(BaseEvent baseEvent, int next) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void ChangeEntryPage(int change) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(Vector3 vector) => throw new NotImplementedException();
}
