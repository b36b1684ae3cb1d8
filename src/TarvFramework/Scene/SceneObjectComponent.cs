using System;
using Halden;

namespace TarvFramework;

/// <summary>Gives an object of the scene a name, a description and an icon.</summary>
public class SceneObjectComponent : Script, IContent
{
    [TarvEditorInfo(TarvDataType.SceneObject)] public int sceneObjectID;

    /// <summary>Codes that its texts may hold, replaced in this order.</summary>
    public CustomTextCode[] customTextCode = [];

    /// <summary>Destroy the object when the conditions don't hold.</summary>
    public bool autoDestroy = true;

    /// <summary>Not only at the start.</summary>
    public bool repeatDestroy;

    /// <summary>Seconds.</summary>
    public float destroyCheckTime = 1;

    /// <summary>The conditions ask the object's variables instead of the game's.</summary>
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();
    public QuestCondition questCondition = new();

    public int ID => sceneObjectID;

    public int TypeID => Tarv.SceneObjects.Get(sceneObjectID).TypeID;

    /// <summary>Itself, unless the conditions forbid it.</summary>
    public virtual IContent? GetSceneObject() => throw new NotImplementedException();

    public bool CheckConditions() => throw new NotImplementedException();

    public void CursorEnter() => throw new NotImplementedException();

    public void CursorExit() => throw new NotImplementedException();

    public string ReplaceCustomTextCodes(string text)
    {
        foreach (var code in customTextCode)
            text = code.Replace(text);
        return text;
    }

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => Tarv.SceneObjects.Get(sceneObjectID).GetIconTextCode();

    public Texture? GetIcon() => Tarv.SceneObjects.Get(sceneObjectID).GetIcon();

    public GuiContent GetContent() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => "";
}
