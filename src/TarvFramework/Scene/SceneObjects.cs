using Halden;

namespace TarvFramework;

/// <summary>The definition of an object in the scene that the player can examine: its texts, icon and cursor.</summary>
public class SceneObject : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.SceneObjectType)] public int typeID;

    /// <summary>Whether codes for variables in the object's texts use the object's own variables, instead of the game's.</summary>
    public bool useObjectVariableTextCodes;

    /// <summary>
    /// Whether the mouse cursor changes to <see cref="cursorChange"/> over this object, instead of to the cursor of the object's type.
    /// </summary>
    public bool ownCursorChange;
    public CursorChange? cursorChange;

    /// <summary>Whether the object in the scene gets its own variables.</summary>
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;

    public SceneObject() { }

    public SceneObject(string name) : base(name) { }

    public CursorChange? Cursor => ownCursorChange ? cursorChange : Tarv.SceneObjectTypes.Get(typeID).cursorChange;

    public int TypeID => typeID;

    protected override string IconWord => "sceneobject";

    public IContentSimple? GetTypeContent() => Tarv.SceneObjectTypes.Get(typeID);

    public string GetInfo(Combatant? combatant) => "";
}

public class SceneObjectType : BaseContentData
{
    /// <summary>
    /// Whether variable codes in the texts of this type show the variables of the object in the scene, instead of the game's variables.
    /// </summary>
    public bool useObjectVariableTextCodes;
    public CursorChange cursorChange = new();

    public SceneObjectType() { }

    public SceneObjectType(string name) : base(name) { }

    protected override string IconWord => "sceneobjecttype";
}

public class SceneObjectsSettings(TarvProjectAsset project) : LanguageListSettings<SceneObject>(project, [new("Default Object")])
{
    public override string FILENAME => "sceneObjects";
    public override TarvDataType DataType => TarvDataType.SceneObject;

    protected override string TypeOf(int index) => Tarv.SceneObjectTypes.GetName(data[index].typeID);
}

public class SceneObjectTypesSettings(TarvProjectAsset project) : LanguageListSettings<SceneObjectType>(project, [new("Default Type")])
{
    public override string FILENAME => "sceneObjectTypes";
    public override TarvDataType DataType => TarvDataType.SceneObjectType;
}

/// <summary>
/// The name, description and icon of an object in the scene. They come from the object's type; text
/// codes in them are replaced by this object's values.
/// </summary>
public class SceneObjectTypeWrapper(SceneObjectType type, SceneObjectComponent component) : IContentSimple
{
    public SceneObjectComponent Component => component;

    public int ID => type.ID;

    public string GetName() => Fill(type.GetName());

    public string GetDescription() => Fill(type.GetDescription());

    public string GetIconTextCode() => type.GetIconTextCode();

    public Texture? GetIcon() => type.GetIcon();

    public GuiContent GetContent()
    {
        var content = type.GetContent();
        return content with { Text = Fill(content.Text) };
    }

    /// <summary>
    /// Replaces the text codes that the object defines. If <see cref="SceneObjectType.useObjectVariableTextCodes"/>
    /// is true, also replaces those for its own variables.
    /// </summary>
    private string Fill(string text)
    {
        text = component.ReplaceCustomTextCodes(text);
        return type.useObjectVariableTextCodes
            ? TextHelper.ReplaceSpecials(text, component.WorldObject.InChildren<ObjectVariablesComponent>().Alive()?.GetHandler())
            : text;
    }
}
