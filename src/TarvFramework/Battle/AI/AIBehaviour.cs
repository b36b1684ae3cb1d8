using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class AIBehaviour : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;
    public bool useQuantity;
    public WorldObject? template;
    public Vector3 spawnOffset;
    public float sympathyChange;

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();
    public bool singleEquip = true;
    public bool useEquipRequirements;
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    public BattleAISelection[] battleAI = [];

    public AIBehaviour() { }

    public AIBehaviour(string name) : base(name) { }

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class AIType : BaseLanguageData, IContentSimple
{
    public bool isSubType;
    [TarvEditorInfo(TarvDataType.AIType)] public int parentTypeID;

    public AIType() { }

    public AIType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class AITypesSettings(TarvProjectAsset project) : LanguageListSettings<AIType>(project)
{
    public AIType[] data = [new("Default Type")];

    public override string FILENAME => "aiTypes";
    public override TarvDataType DataType => TarvDataType.AIType;
    protected override ref AIType[] Entries => ref data;

    protected override AIType NewEntry() => new("New");
}

public class AIFloat : BaseData
{
    public NumberValueType type;
    public string name = "";
    public bool isInt;
    [TarvEditorInfo(TarvDataType.Formula)] public int id;
    public float initialValue;

    /// <summary>Seconds.</summary>
    public float offset;
    public bool isUTC;
    public float value;
    public float value2;
    public Rounding rounding;

    public AIFloat() { }

    public AIFloat(float value) => this.value = value;
}

public class AIDecisionTime : BaseData
{
    public FloatValue? minTime;
    public FloatValue? maxTime;
}
