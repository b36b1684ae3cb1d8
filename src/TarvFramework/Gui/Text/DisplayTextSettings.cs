using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Settings of a short text that floats near an object, such as the damage of a hit.</summary>
public class DisplayTextSettings : BaseData
{
    /// <summary>The text, in each language; "%" is replaced with the value.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public TextFormat textFormat = new();

    /// <summary>The GUI skin of the text; null for the skin of the battle texts.</summary>
    public GuiSkin? textSkin;

    /// <summary>Whether a number counts up to its value, instead of showing it immediately.</summary>
    public bool countToValue;

    /// <summary>
    /// The number at which counting begins, in percent of the final value; used only if <see cref="countToValue"/> is true.
    /// </summary>
    public float startCountFrom;
    public EaseType countInterpolate;

    /// <summary>How long the number takes to reach its value, in seconds; used only if <see cref="countToValue"/> is true.</summary>
    public float countTime = 1;

    /// <summary>Whether the text moves with its object. Otherwise it stays where it appeared.</summary>
    public bool mountText;

    /// <summary>The path of the child object at which the text appears, such as "Body/Head"; empty for the object itself.</summary>
    public string posChild = "";

    /// <summary>Whether the text's offset follows the object's rotation, so that Z is the object's forward direction.</summary>
    public bool localSpace;

    /// <summary>The event that moves the text. The text disappears when the event ends.</summary>
    public TarvMoveEvent? moveEvent;

    /// <summary>Seconds until the text disappears; used only if <see cref="moveEvent"/> is null.</summary>
    public float destroyTime = 3;

    /// <summary>
    /// Whether texts use the positions in <see cref="position"/> one after the other. Otherwise each text gets a random one.
    /// </summary>
    public bool usePositionOrder;

    /// <summary>
    /// The positions at which texts can appear. With several positions, texts that appear at the
    /// same time are less likely to cover each other.
    /// </summary>
    public DisplayTextPosition[] position = [new()];

    /// <summary>Whether the object at which the text appears flashes, with the settings in <see cref="flash"/>.</summary>
    public bool useFlash;

    /// <summary>Whether the object's children flash too.</summary>
    public bool flashChildren;

    /// <summary>Whether the flash changes the material itself, so that all objects with this material flash too.</summary>
    public bool shared;

    /// <summary>Whether the flash changes the material's property <see cref="prop"/>, instead of its colour.</summary>
    public bool setProp;

    /// <summary>The name of the material's property that the flash changes; used only if <see cref="setProp"/> is true.</summary>
    public string prop = "";

    /// <summary>
    /// Whether the property <see cref="prop"/> is a number instead of a colour. The alpha values in
    /// <see cref="flash"/> are then used as the numbers.
    /// </summary>
    public bool isFloat;
    public FadeColorSettings? flash;

    private int positionIndex;

    public DisplayTextSettings() { }

    /// <summary>Creates settings with the same text for every language.</summary>
    public DisplayTextSettings(string text) => this.text = PerLanguage.Text(text);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data has a single position, stored directly among these settings.
        if (data.ContainsArray<float>(nameof(DisplayTextPosition.baseOffset)) && position is [{ } first, ..])
            first.SetData(data);
    }

    public void ShowText(string value, WorldObject? obj) => Create(obj)?.ShowText(text.Spoken().Fill(("%", value)), obj, this);

    public void ShowNumber(int number, WorldObject? obj)
    {
        if (countToValue)
            Create(obj)?.ShowNumber(number, obj, this);
        else
            ShowText(Culture.Text(number), obj);
    }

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

/// <summary>
/// A position at which a text about an object can appear: an offset from that object, to which a random offset can be added.
/// </summary>
public class DisplayTextPosition : BaseData
{
    public Vector3 baseOffset;

    /// <summary>One limit of a random offset that is added to the base offset. The other limit is <see cref="randomOffsetTo"/>.</summary>
    public Vector3 randomOffsetFrom;
    public Vector3 randomOffsetTo;

    internal Vector3 Offset => baseOffset + new Vector3(
        Chance.Float(randomOffsetFrom.X, randomOffsetTo.X), Chance.Float(randomOffsetFrom.Y, randomOffsetTo.Y), Chance.Float(randomOffsetFrom.Z, randomOffsetTo.Z));
}
