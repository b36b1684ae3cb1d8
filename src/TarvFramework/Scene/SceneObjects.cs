using System;
using Halden;

namespace TarvFramework;

/// <summary>A thing of the scene that the player can look at: its texts, icon and cursor.</summary>
public class SceneObject : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.SceneObjectType)] public int typeID;

    /// <summary>Codes for variables in its texts mean those of the object in the scene, not the game's.</summary>
    public bool useObjectVariableTextCodes;

    /// <summary>How the cursor looks over the object is said here, not by its type.</summary>
    public bool ownCursorChange;
    public CursorChange? cursorChange;

    /// <summary>Its object in the scene gets variables of its own.</summary>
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
    /// <summary>Codes for variables in its texts mean those of the object in the scene, not the game's.</summary>
    public bool useObjectVariableTextCodes;
    public CursorChange cursorChange = new();

    public SceneObjectType() { }

    public SceneObjectType(string name) : base(name) { }

    protected override string IconWord => "sceneobjecttype";
}

public class SceneObjectsSettings(TarvProjectAsset project) : LanguageListSettings<SceneObject>(project)
{
    public SceneObject[] data = [new("Default Object")];

    public override string FILENAME => "sceneObjects";
    public override TarvDataType DataType => TarvDataType.SceneObject;
    protected override ref SceneObject[] Entries => ref data;

    protected override SceneObject NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.SceneObjectTypes.GetName(entry.typeID));
}

public class SceneObjectTypesSettings(TarvProjectAsset project) : LanguageListSettings<SceneObjectType>(project)
{
    public SceneObjectType[] data = [new("Default Type")];

    public override string FILENAME => "sceneObjectTypes";
    public override TarvDataType DataType => TarvDataType.SceneObjectType;
    protected override ref SceneObjectType[] Entries => ref data;

    protected override SceneObjectType NewEntry() => new("New");
}

/// <summary>The type of one object in the scene, its texts filled in from that object.</summary>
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

    /// <summary>An object without variables of its own has none to show, also not the game's.</summary>
    private string Fill(string text)
    {
        text = component.ReplaceCustomTextCodes(text);
        return type.useObjectVariableTextCodes
            ? TextHelper.ReplaceSpecials(text, component.WorldObject.InChildren<ObjectVariablesComponent>().Alive()?.GetHandler())
            : text;
    }
}
