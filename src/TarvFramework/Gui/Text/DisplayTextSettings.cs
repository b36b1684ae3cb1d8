using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A short text that floats near an object, as the damage of a hit.</summary>
public class DisplayTextSettings : BaseData
{
    /// <summary>"%" stands for the shown value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public TextFormat textFormat = new();

    /// <summary>None takes the battle texts' one.</summary>
    public GuiSkin? textSkin;

    /// <summary>A number counts up to its value.</summary>
    public bool countToValue;

    /// <summary>Percent of the value.</summary>
    public float startCountFrom;
    public EaseType countInterpolate;

    /// <summary>Seconds.</summary>
    public float countTime = 1;

    /// <summary>The text follows its object.</summary>
    public bool mountText;

    /// <summary>The path of the child at which the text appears.</summary>
    public string posChild = "";

    /// <summary>The position turns with the object.</summary>
    public bool localSpace;

    /// <summary>Moves the text, and ends it.</summary>
    public TarvMoveEvent? moveEvent;

    /// <summary>Seconds that a text without a move event stays.</summary>
    public float destroyTime = 3;

    /// <summary>The positions are taken in turn, not at random.</summary>
    public bool usePositionOrder;

    /// <summary>One of them is taken for each text, so that several at once don't cover each other.</summary>
    public DisplayTextPosition[] position = [new()];
    public bool useFlash;
    public bool flashChildren;

    /// <summary>The flash changes the material of all objects that share it.</summary>
    public bool shared;

    /// <summary>The flash changes <see cref="prop"/> instead of the material's colour.</summary>
    public bool setProp;
    public string prop = "";

    /// <summary>The property is a number, and takes the flash's alpha.</summary>
    public bool isFloat;
    public FadeColorSettings? flash;

    private int positionIndex;

    public DisplayTextSettings() { }

    /// <summary>The same text in every language.</summary>
    public DisplayTextSettings(string text) => this.text = PerLanguage.Text(text);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // There was only one position, among the other settings.
        if (data.ContainsArray<float>(nameof(DisplayTextPosition.baseOffset)) && position is [{ } first, ..])
            first.SetData(data);
    }

    public void ShowText(string value, WorldObject? obj) => Create(obj)?.ShowText(text.Spoken().Fill(("%", value)), obj, this);

    public void ShowNumber(int number, WorldObject? obj) => Create(obj)?.ShowNumber(number, obj, this);

    private DisplayText? Create(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return null;
        var anchor = TransformHelper.GetChildObject(posChild, obj)!.Transform;
        var offset = NextOffset();
        var made = World.Current.Add("_DisplayText", mountText ? anchor.WorldObject : null);
        made.Transform.Position = localSpace ? anchor.PointToWorld(offset) : anchor.Position + offset;
        return made.Add<DisplayText>();
    }

    private Vector3 NextOffset()
    {
        if (position.Length == 0)
            return Vector3.Zero;
        if (!usePositionOrder)
            return position[Chance.Int(0, position.Length)].Offset;
        positionIndex %= position.Length;
        return position[positionIndex++].Offset;
    }
}

/// <summary>An offset from the object: the base one, and a random one between two others.</summary>
public class DisplayTextPosition : BaseData
{
    public Vector3 baseOffset;

    /// <summary>Each axis by itself, up to <see cref="randomOffsetTo"/>.</summary>
    public Vector3 randomOffsetFrom;
    public Vector3 randomOffsetTo;

    internal Vector3 Offset => baseOffset + new Vector3(
        Chance.Float(randomOffsetFrom.X, randomOffsetTo.X), Chance.Float(randomOffsetFrom.Y, randomOffsetTo.Y), Chance.Float(randomOffsetFrom.Z, randomOffsetTo.Z));
}
