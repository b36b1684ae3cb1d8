using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>
/// Shows a text, which can type itself and run over several pages, and choices below it. What a choice means is up to the
/// controller.
/// </summary>
public class DialogueContent : GUIBoxContent
{
    /// <param name="choice">None for a text alone.</param>
    public DialogueContent(string text, string name, ChoiceContent[]? choice, IChoice? controller, int startSelection = 0, IPortrait? speakerPortrait = null) => throw new NotImplementedException();

    /// <summary>Stands above the choices.</summary>
    public HeaderContent? Header { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>A HUD's elements above the text.</summary>
    public HUDWrapper? Data { get; set; }

    /// <summary>The selection keeps its icon also while nothing can be chosen.</summary>
    public bool DisabledChoiceIcon { get; set; }

    public override int Selection { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Update(string text, string name, ChoiceContent[]? choice, int startSelection, IPortrait? speakerPortrait, bool resetScrollPosition) => throw new NotImplementedException();

    public void UpdateChoice(ChoiceContent[]? choice, bool resetScrollPosition) => throw new NotImplementedException();

    public override void SetTabs(ChoiceContent[] tabs, int selection) => throw new NotImplementedException();

    /// <summary>Goes before the positions that portrait and box ask for.</summary>
    public void SetPortraitPosition(PortraitPosition? position) => throw new NotImplementedException();

    /// <summary>The combatant whose HUD stands in a choice.</summary>
    public Combatant? GetChoiceCombatant(int index) => throw new NotImplementedException();

    /// <summary>Lays the content out anew at the next tick.</summary>
    public void Recalculate() => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void Closed() => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowBefore() => throw new NotImplementedException();

    public override void ShowAfter() => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public override void CreateNewUI() => throw new NotImplementedException();

    public override void OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void CancelPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void ShowSelectionIcon() => throw new NotImplementedException();

    public override void FocusGained() => throw new NotImplementedException();

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetSelectedTooltip() => throw new NotImplementedException();

    public override bool MouseOverSelection(Vector2 position) => throw new NotImplementedException();

    public override bool CheckClick(Vector2 position) => throw new NotImplementedException();
}
