using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A destination that the player can choose to travel to.</summary>
public class Teleport : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.AreaType)] public int typeID;

    /// <summary>The scenes to which the teleport can lead, each with the player's position there. One is chosen at random.</summary>
    public SceneTarget[] target = [new()];

    /// <summary>Conditions for game variables that must be met for the teleport to be available.</summary>
    public VariableCondition variables = new();
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    public Teleport() { }

    public Teleport(string name) : base(name) { }

    public int TypeID => typeID;

    protected override string IconWord => "teleport";

    public IContentSimple? GetTypeContent() => Tarv.AreaTypes.Get(typeID);

    public string GetInfo(Combatant? combatant) => "";

    public bool Available() => variables.CheckVariables();

    public void Use()
    {
        var changer = World.Current.Add().Add<SceneChanger>();
        changer.target = target;
        changer.useFadeOut = useFadeOut;
        changer.fadeOut = fadeOut;
        changer.useFadeIn = useFadeIn;
        changer.fadeIn = fadeIn;
        changer.SetStarter(null);
        changer.StartEvent(null);
    }
}

public class TeleportsSettings(TarvProjectAsset project) : LanguageListSettings<Teleport>(project, [new("Default Teleport")])
{
    public override string FILENAME => "teleports";
    public override TarvDataType DataType => TarvDataType.Teleport;

    /// <param name="ignoreConditions">Whether to include teleports that aren't available at the moment.</param>
    public List<int> GetTeleportIDs(bool ignoreConditions)
    {
        var ids = new List<int>();
        for (var i = 0; i < data.Length; i++)
            if (ignoreConditions || data[i].Available())
                ids.Add(i);
        return ids;
    }

    public List<ChoiceContent?> GetChoicesForIDs(List<int> ids, ContentLayout layout) => ids.ConvertAll(id => layout.GetChoiceContent(Get(id)));
}
