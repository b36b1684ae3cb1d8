using Halden;

namespace TarvFramework;

// The dialogue's objects on the canvas, and clicks on them.
public partial class DialogueContent
{
    protected override void CreateObjects(WorldObject panel)
    {
        var skins = Box!.Skins;
        Data?.CreateObjects(Box, panel);
        typing.CreateObjects(content!, Box, panel);
        if (choices.Length > 0)
            header?.CreateObjects(Box, panel);
        var shown = choices;
        for (var i = 0; i < choices.Length; i++)
            choices[i].CreateObject("Choice", Box, i, Box.settings.buttonSettings.showButton ? skins.button.prefab : null, skins.button, panel, Click);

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

    protected override WorldObject? SelectedObject => Selected?.ButtonObject;
}
