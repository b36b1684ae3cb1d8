using System;

namespace TarvFramework.Menu.Parts;

/// <summary>What all parts with boxes do with these: they open, close and focus them, and answer for them.</summary>
public abstract class BoxMenuPart : BaseMenuPart, IChoice
{
    public override bool FocusFirst() => throw new NotImplementedException();

    public override bool IsFocused() => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    /// <summary>Opens the boxes again, for a dialogue that returns to the part.</summary>
    public virtual void Show() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant? old) => throw new NotImplementedException();

    public override void CloseImmediate() => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override bool IsOpened => throw new NotImplementedException();

    public override bool IsClosed => throw new NotImplementedException();

    public override bool Controlable => throw new NotImplementedException();

    public virtual void Closed(GUIBox origin) => throw new NotImplementedException();

    public virtual void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public virtual void Canceled(GUIBox origin) => throw new NotImplementedException();
}
