using System;
using System.Numerics;

namespace TarvFramework;

/// <summary>A box with a text that takes no input. Its owner fills in the texts, and shows and closes it as needed.</summary>
public class InfoBoxChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] infoText = PerLanguage.Text("");

    /// <summary>Opens the box, or gives the open one new texts.</summary>
    /// <param name="callback">Told when it has closed.</param>
    public void Show(string title, string text, Notify? callback) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) { }

    public void Canceled(GUIBox origin) { }
}
