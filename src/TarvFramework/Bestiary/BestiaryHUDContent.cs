using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The content of a box that shows a page about one combatant, for example from the bestiary.</summary>
public class BestiaryHUDContent : CombatantHUDContent
{
    private readonly bool showsButtons;

    /// <param name="portraitType">The type of the combatant's portrait; −1 for none.</param>
    public BestiaryHUDContent(Combatant? combatant, string name, int portraitType, IChoice? controller, List<HUDStatus>? element, bool showOkCancel)
    {
        showsButtons = showOkCancel;
        Update(combatant, name, portraitType, controller, element);
    }

    /// <summary>Whether to show only what the bestiary knows about the combatant, instead of everything.</summary>
    public bool UseBestiaryInfo { get; set; } = true;

    /// <summary>Shows another page in the same box.</summary>
    public void Update(Combatant? combatant, string name, int portraitType, IChoice? controller, List<HUDStatus>? element)
    {
        SetPage(combatant, portraitType, element?.ToArray() ?? []);
        SetName(name);
        ControlInterface = controller;
    }

    protected override void Update(MultiHUDContent content, Rect area, Rect previous) =>
        content.UpdateContent(Combatant, UseBestiaryInfo, Box!, area, previous);

    protected override bool HasButtons => showsButtons;

    protected override void TakeInput()
    {
        var controls = Box!.Controls;
        if (!Box.disableChoice && Tarv.InputKeys.Get(controls.acceptKeyID).GetButton())
            OkPressed(true);
        if (Tarv.InputKeys.Get(controls.cancelKeyID).GetButton())
            CancelPressed(true);
        else if (!controls.useScrollAxis)
            ScrollByKey(controls.verticalAxisID);
    }

    public override void OkPressed(bool fireOnClick) => TellAccepted(fireOnClick, Selection);

    /// <summary>Returns null, since nothing can be dragged from a page.</summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position) => null;

    public override bool CheckDrop(DragInfo drag, Vector2 position) => ControlInterface != null && InBox(position);
}
