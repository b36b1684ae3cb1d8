using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The dialogue's objects on the canvas, and clicks on them.
public partial class DialogueContent
{
    /// <summary>Whether the selected button has been highlighted since the last layout.</summary>
    private bool isHighlighted;

    public override void CreateNewUI()
    {
        if (Box?.uiComponent is not { } component || !component.IsAlive())
            return;
        var (panel, skins) = (UpdatePanel(), Box.Skins);
        Data?.CreateObjects(Box, panel);
        typing.CreateObjects(content!, Box, panel);
        if (choices.Length > 0)
            header?.CreateObjects(Box, panel);
        var shown = choices;
        for (var i = 0; i < choices.Length; i++)
            choices[i].CreateObject("Choice", Box, i, Box.settings.buttonSettings.showButton ? skins.button.prefab : null, skins.button, panel, Click);
        CreateTabs();
        UpdateChoiceIcon(ShowsIcon ? Selected!.buttonBounds : null);
        CreatePortraitObject(portrait, portraitPosition);
        isHighlighted = false;

        // If a finger still holds a button of the previous question, releasing it must not answer the new question.
        void Click(int index)
        {
            if (shown == choices || standing != null)
                ChoiceClicked(index);
        }
    }

    private void ChoiceClicked(int index)
    {
        if (index < 0 || index >= choices.Length || Box!.disableChoice)
            return;
        var isAccepted = choices[index].clickCount <= 0 && !(Box.settings.selectFirst && index != selection);
        Selection = index;
        if (isAccepted)
            OkPressed(false);
    }

    private void SelectObject()
    {
        if (IsOnCanvas && Selected?.ButtonObject is { } button)
            EventSystem.Current.Selected = button;
    }

    /// <summary>
    /// Highlights the selected button after a new layout. To do so, clears the canvas's selection for one frame.
    /// Otherwise the canvas wouldn't highlight the button.
    /// </summary>
    private void Highlight()
    {
        isHighlighted = true;
        if (IsOnCanvas)
            Tarv.StartRoutine(HighlightAgain());
    }

    private IEnumerator<Wait> HighlightAgain()
    {
        EventSystem.Current.Selected = null;
        yield return Wait.Frame;
        if (Box is { Focused: true })
            SelectObject();
    }

    public override void FocusGained()
    {
        SelectObject();
        base.FocusGained();
    }
}
