/*
 * Shows the game options as input fields in a single box, with one OptionFields object holding the
 * state of the edit. Filling the box begins the edit, each changed input is passed on at once, and
 * OK or closing settles it.
 */
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lets the player change game options. Changes take effect immediately, and cancelling restores the old values.</summary>
[TarvEditorHelp("Options")]
public class OptionsMenuPart : BoxMenuPart, IValueInputChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public GameOption[] gameOptions = [];

    private readonly OptionsBox options;

    private readonly OptionFields fields = new();

    public OptionsMenuPart() => options = new(this);

    protected override IEnumerable<MenuBox> Boxes => [options];

    /// <summary>
    /// Empty because the box's content comes only from the options and texts, not from a combatant.
    /// </summary>
    public override void ChangeCombatant(Combatant? old) { }

    public void ValueInputChanged(int index, GUIBox origin) => fields.Change(index);

    /// <summary>Closes the part. Unless the player has pressed the OK button, all options get their old values back.</summary>
    public override void Close()
    {
        fields.Settle(isAccepted: false);
        base.Close();
    }

    public override void CloseImmediate()
    {
        fields.Drop();
        base.CloseImmediate();
    }

    private sealed class OptionsBox(OptionsMenuPart part) : MenuBox(part)
    {
        public override int TemplateID => part.guiBoxID;

        public override bool HasOKButton => true;

        public override bool HasCancelButton => true;

        /// <summary>
        /// The part passes itself along to receive the changes in ValueInputChanged, whose index
        /// goes to the fields unchanged.
        /// </summary>
        public override void Fill(GUIBox box) => box.Content =
            new ValueInputContent(part.message.Spoken(), part.useTitle ? part.title.Spoken() : "", part.fields.Begin(part.gameOptions), part);

        public override void Accept(int index)
        {
            // Must come before closing the screen: Close settles with false, which would restore
            // the old values if they weren't accepted yet.
            part.fields.Settle(isAccepted: true);
            Screen.Close();
        }
    }
}
