/*
 * Declares two plain data holders, one for labels and one for layout, whose fields carry settings
 * without any logic of their own.
 */
namespace TarvFramework;

public class TarvEditorLabelAttribute : BaseData
{
    public string[] label = [];
    public bool[] bold = [];
    public bool checkCondition;
    public string[] checkField = [];
    public Needed needed;
}

public class TarvEditorLayoutAttribute : BaseData
{
    public bool beginCheckGroup;
    public bool beginCheckGroupCallback;
    public bool elseCheckGroup;
    public bool endCheckGroup;
    /// <summary>
    /// Defaults to 1, so an instance meant to carry 0 has to set it explicitly.
    /// </summary>
    public int endGroups = 1;
    public string[] checkField = [];
    public Needed needed;
    public string checkCallback = "";
    public bool setDefault;
    // TODO defaultValue: which type?
    public bool autoSetup;
    public bool autoInit;
    public int autoSize;
    public bool autoLangSize;
}
