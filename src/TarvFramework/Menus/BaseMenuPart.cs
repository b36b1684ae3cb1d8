using System;

namespace TarvFramework.Menu.Parts;

public abstract class BaseMenuPart : CoreMenuPart
{
    public MenuScreen screen = new(); // TODO starts as: not stored

    public virtual bool OnScreenCombatant => throw new NotImplementedException();

    public virtual void ResetSelection() => throw new NotImplementedException();

    public virtual bool ShowFirstDescription() => throw new NotImplementedException();

    public virtual bool FocusFirst() => throw new NotImplementedException();

    public virtual bool IsFocused() => throw new NotImplementedException();

    public virtual void Refresh() => throw new NotImplementedException();

    public virtual void Show(MenuScreen s) => throw new NotImplementedException();

    public virtual void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public virtual void CloseImmediate() => throw new NotImplementedException();

    public virtual void Close() => throw new NotImplementedException();

    public virtual bool IsOpened => throw new NotImplementedException();

    public virtual bool IsClosed => throw new NotImplementedException();

    public virtual bool Controlable => throw new NotImplementedException();

    public virtual void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();

    public virtual void SubMenuClosed(bool canceled) => throw new NotImplementedException();

    public virtual bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public virtual bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public virtual bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public virtual bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public virtual bool Tick(GUIBox origin) => throw new NotImplementedException();

    public virtual bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public virtual bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public virtual void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public virtual void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public virtual void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public virtual void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public virtual void Canceled(GUIBox origin) => throw new NotImplementedException();

    public virtual void Closed(GUIBox origin) => throw new NotImplementedException();

    public virtual void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();
}
