using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>Game options, which change while the player moves them; cancelling puts them back.</summary>
public class OptionsMenuPart : BoxMenuPart, IValueInputChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public GameOption[] gameOptions = [];

    private readonly OptionsBox options;

    /// <summary>A field for each option, until it is settled whether they keep what the player has entered.</summary>
    private List<BaseValueInput?> fields = [];

    public OptionsMenuPart() => options = new(this);

    protected override IEnumerable<MenuBox> Boxes => [options];

    public override void ChangeCombatant(Combatant? old) { }

    public void ValueInputChanged(int index, GUIBox origin)
    {
        if (index >= 0 && index < fields.Count)
            gameOptions[index].SetNewValue(Tarv.Game.Variables, fields[index]);
    }

    /// <summary>Whoever closes the screen without the OK button cancels.</summary>
    public override void Close()
    {
        Settle(isAccepted: false);
        base.Close();
    }

    public override void CloseImmediate()
    {
        fields = [];
        base.CloseImmediate();
    }

    private void Settle(bool isAccepted)
    {
        for (var i = 0; i < fields.Count; i++)
            if (isAccepted)
                gameOptions[i].SetNewValue(Tarv.Game.Variables, fields[i]);
            else if (fields[i] != null)
                gameOptions[i].ResetValue(Tarv.Game.Variables);
        fields = [];
    }

    private sealed class OptionsBox(OptionsMenuPart part) : MenuBox(part)
    {
        public override int TemplateID => part.guiBoxID;

        public override bool HasOKButton => true;

        public override bool HasCancelButton => true;

        public override void Fill(GUIBox box)
        {
            part.fields = [.. part.gameOptions.Select(static option => option.GetValueInput(Tarv.Game.Variables))];
            box.Content = new ValueInputContent(part.message.Spoken(), part.useTitle ? part.title.Spoken() : "", part.fields, part);
        }

        public override void Accept(int index)
        {
            part.Settle(isAccepted: true);
            Screen.Close();
        }
    }
}
