/*
 * Describes the kinds of objects that can stand in a scene as project data, and presents the
 * component of a scene as content. Each SceneObject refers to a SceneObjectType through its
 * typeID. The two settings classes each own the array of one of these kinds of entry. They only
 * tell their shared base class the file name, the data type, where the array is and how a new
 * entry is made. SceneObjectTypeWrapper takes its subject from a field that its user sets, not
 * from these lists.
 */
using System;
using Halden;

namespace TarvFramework;

public class SceneObject : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.SceneObjectType)] public int typeID;
    public bool useObjectVariableTextCodes;
    public bool ownCursorChange;
    /// <summary>
    /// Null until something assigns it, and ownCursorChange doesn't create it, so check both before
    /// use.
    /// </summary>
    public CursorChange? cursorChange;
    public bool useObjectVariables;
    /// <summary>
    /// Separate from useObjectVariables, which can be true while this is still null.
    /// </summary>
    public ObjectVariableSetting? objectVariables;

    public SceneObject() { }

    public SceneObject(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();
}

public class SceneObjectType : BaseLanguageData, IContentSimple
{
    public bool useObjectVariableTextCodes;
    /// <summary>
    /// Exists from construction on, unlike the optional one in SceneObject.
    /// </summary>
    public CursorChange cursorChange = new();

    public SceneObjectType() { }

    public SceneObjectType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class SceneObjectsSettings(TarvProjectAsset project) : LanguageListSettings<SceneObject>(project)
{
    public SceneObject[] data = []; // TODO which entry is there before the project is read?

    public override string FILENAME => "sceneObjects";
    public override TarvDataType DataType => TarvDataType.SceneObject;
    /// <summary>
    /// Passed by reference because an array can't grow: to add a second entry, the base class has
    /// to put a new array of length 2 into the field itself. An array reference that was fetched
    /// earlier then still shows the old entries.
    /// </summary>
    protected override ref SceneObject[] Entries => ref data;

    /// <summary>
    /// Makes a separate object at each call, so that changes to one new entry don't reach another.
    /// </summary>
    protected override SceneObject NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class SceneObjectTypesSettings(TarvProjectAsset project) : LanguageListSettings<SceneObjectType>(project)
{
    public SceneObjectType[] data = []; // TODO which entry is there before the project is read?

    public override string FILENAME => "sceneObjectTypes";
    /// <summary>
    /// The same value marks SceneObject.typeID, which ties that field to this list.
    /// </summary>
    public override TarvDataType DataType => TarvDataType.SceneObjectType;
    protected override ref SceneObjectType[] Entries => ref data;

    protected override SceneObjectType NewEntry() => new("New");
}

public class SceneObjectTypeWrapper : IContentSimple
{
    /// <summary>
    /// Null in a new wrapper, as no constructor asks for it.
    /// </summary>
    public SceneObjectComponent? component;

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public void Add() => throw new NotImplementedException();

    public void Copy(int index) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Move(int index, bool down) => throw new NotImplementedException();

    public string GetName(int index) => throw new NotImplementedException();

    public string GetDescription(int index) => throw new NotImplementedException();

    public int Count => throw new NotImplementedException();
}
