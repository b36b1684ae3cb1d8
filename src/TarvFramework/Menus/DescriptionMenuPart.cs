using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Describes what is selected in the screen's other parts.</summary>
public class DescriptionMenuPart : BoxMenuPart
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Also while there is nothing to describe.</summary>
    public bool always;

    /// <summary>What is no content is described by its button's texts.</summary>
    public bool contentFallback = true;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useCustomText;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];

    public void Show(string description, string name, IContentSimple? content) => throw new NotImplementedException();
}
