using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A short text that floats near an object, as the damage of a hit.</summary>
public class DisplayTextSettings : BaseData
{
    /// <summary>What is shown, in each language; "%" is the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public TextFormat textFormat = new();

    /// <summary>The GUI skin of the text; none means that of the battle texts.</summary>
    public GuiSkin? textSkin;

    /// <summary>A number counts up to its value.</summary>
    public bool countToValue;

    /// <summary>Where the number begins to count, in percent of its value; only with <see cref="countToValue"/>.</summary>
    public float startCountFrom;
    public EaseType countInterpolate;

    /// <summary>Seconds that the number counts; only with <see cref="countToValue"/>.</summary>
    public float countTime = 1;

    /// <summary>The text moves with its object; otherwise it stays where it appeared.</summary>
    public bool mountText;

    /// <summary>The path of the child, like "Body/Head", at which the text appears; empty means the object itself.</summary>
    public string posChild = "";

    /// <summary>The text's place follows the object's rotation: its Z points where the object looks.</summary>
    public bool localSpace;

    /// <summary>The event that moves the text, and ends it.</summary>
    public TarvMoveEvent? moveEvent;

    /// <summary>Seconds until the text disappears; only without <see cref="moveEvent"/>.</summary>
    public float destroyTime = 3;

    /// <summary>Texts take the places below one after the other; otherwise by lot.</summary>
    public bool usePositionOrder;

    /// <summary>Places at which the text can appear. Several keep texts that come together from covering each other.</summary>
    public DisplayTextPosition[] position = [new()];

    /// <summary>The object at which the text appears flashes, as <see cref="flash"/> says.</summary>
    public bool useFlash;

    /// <summary>The object's children flash with it.</summary>
    public bool flashChildren;

    /// <summary>When the object flashes, all objects that have the same material flash with it.</summary>
    public bool shared;

    /// <summary>The flash changes a certain property of the material, <see cref="prop"/>, not its colour.</summary>
    public bool setProp;

    /// <summary>The name of the material's property that flashes; only with <see cref="setProp"/>.</summary>
    public string prop = "";

    /// <summary>The property <see cref="prop"/> is a number, not a colour; it takes the alpha of the flash.</summary>
    public bool isFloat;
    public FadeColorSettings? flash;

    private int positionIndex;

    public DisplayTextSettings() { }

    /// <summary>Uses the same text in every language.</summary>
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

    /// <summary>The text appears a little to the side, anywhere from here to <see cref="randomOffsetTo"/>.</summary>
    public Vector3 randomOffsetFrom;
    public Vector3 randomOffsetTo;

    internal Vector3 Offset => baseOffset + new Vector3(
        Chance.Float(randomOffsetFrom.X, randomOffsetTo.X), Chance.Float(randomOffsetFrom.Y, randomOffsetTo.Y), Chance.Float(randomOffsetFrom.Z, randomOffsetTo.Z));
}
