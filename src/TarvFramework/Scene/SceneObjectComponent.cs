using Halden;

namespace TarvFramework;

/// <summary>Gives an object in the scene a name, a description and an icon.</summary>
[MenuPath("Tarv Framework/Scenes/Scene Object"), SceneIcon("SceneObject.psd")]
public class SceneObjectComponent : Script, IContent
{
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;

    /// <summary>Codes that the object's texts can contain, and their replacements.</summary>
    public CustomTextCode[] customTextCode = [];

    /// <summary>Whether the object is destroyed if its conditions aren't met.</summary>
    public bool autoDestroy = true;

    /// <summary>
    /// Whether the object's conditions are checked again and again, instead of only once; used only if <see cref="autoDestroy"/> is true.
    /// </summary>
    public bool repeatDestroy;

    /// <summary>Seconds between two checks of the conditions; used only if <see cref="repeatDestroy"/> is true.</summary>
    public float destroyCheckTime = 1;

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();
    public QuestCondition questCondition = new();

    private SceneObjectTypeWrapper? type;

    /// <summary>How this object has changed the cursor; null if it hasn't.</summary>
    private CursorChange? cursor;

    private SceneObject Definition => Tarv.SceneObjects.Get(sceneObjectID);

    private VariableHandler? ObjectVariables => WorldObject.InChildren<ObjectVariablesComponent>()?.GetHandler();

    protected override void WhenStarted()
    {
        if (MustGo)
        {
            HaldenWrapper.Destroy(WorldObject);
            return;
        }
        if (autoDestroy && repeatDestroy)
            CallEvery(nameof(AutoDestroy), destroyCheckTime, destroyCheckTime);
        if (Definition is { useObjectVariables: true, objectVariables: { } variables })
            variables.AddComponent(WorldObject);
    }

    private bool MustGo => autoDestroy && !CheckConditions();

    /// <summary>Called repeatedly. Destroys the object as soon as its conditions are no longer met.</summary>
    public void AutoDestroy()
    {
        if (MustGo)
            HaldenWrapper.Destroy(WorldObject);
    }

    protected override void WhenDestroyed() => CursorExit();

    /// <summary>Returns this object, or null if its conditions aren't met.</summary>
    public virtual IContent? GetSceneObject() => CheckConditions() ? this : null;

    public bool CheckConditions() => questCondition.Check() && (checkObjectVariables
        ? ObjectVariables is { } store && variableCondition.CheckVariables(store) : variableCondition.CheckVariables());

    public void CursorEnter()
    {
        if (CheckConditions() && Definition.Cursor is { } change && Tarv.MenuSettings.cursorSettings.ShowCustomCursor(change))
            cursor = change;
    }

    /// <summary>Resets the cursor, but only if this object has changed it.</summary>
    public void CursorExit()
    {
        if (cursor != null)
            Tarv.MenuSettings.cursorSettings.RemoveCustomCursor(cursor);
        cursor = null;
    }

    public string ReplaceCustomTextCodes(string text)
    {
        foreach (var code in customTextCode)
            text = code.Replace(text);
        return text;
    }

    private string Fill(string text)
    {
        text = ReplaceCustomTextCodes(text);
        return Definition.useObjectVariableTextCodes ? TextHelper.ReplaceSpecials(text, ObjectVariables) : text;
    }

    public int ID => sceneObjectID;

    public int TypeID => Definition.TypeID;

    public IContentSimple? GetTypeContent() => type ??= new(Tarv.SceneObjectTypes.Get(TypeID), this);

    public string GetInfo(Combatant? c) => "";

    public string GetName() => Fill(Definition.GetName());

    public string GetDescription() => Fill(Definition.GetDescription());

    public string GetIconTextCode() => Definition.GetIconTextCode();

    public Texture? GetIcon() => Definition.GetIcon();

    public GuiContent GetContent()
    {
        var content = Definition.GetContent();
        return content with { Text = Fill(content.Text) };
    }
}
