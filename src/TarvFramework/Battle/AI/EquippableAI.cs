using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Base of AI behaviours and rulesets, which combatants collect and equip like items to influence their AI.</summary>
public abstract class EquippableAI : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;

    /// <summary>
    /// Whether each combatant needs a separate copy of this behaviour or ruleset to equip it. Otherwise a single copy is enough for everybody.
    /// </summary>
    public bool useQuantity;

    /// <summary>The template of the object that shows the behaviour or ruleset in a scene, where the player can collect it.</summary>
    public WorldObject? template;
    public Vector3 spawnOffset;

    /// <summary>
    /// The change of sympathy between the owner's faction and the thief's faction when the behaviour or ruleset is stolen. Negative values
    /// lower the sympathy. <see cref="FactionSetting.changeItem"/> is added to this value.
    /// </summary>
    public float sympathyChange;

    /// <summary>
    /// The chance that the behaviour or ruleset takes effect, in percent. Decided again each time that the AI uses it.
    /// </summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();

    /// <summary>
    /// Whether <see cref="moveAIChange"/> is applied to the combatant's move AI only when this behaviour or ruleset has chosen an action.
    /// Otherwise it is applied as soon as the behaviour or ruleset is equipped.
    /// </summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();

    /// <summary>Whether a combatant can equip only one copy of this behaviour or ruleset at a time.</summary>
    public bool singleEquip = true;

    /// <summary>Whether a combatant must meet <see cref="equipRequirement"/> to equip the behaviour or ruleset.</summary>
    public bool useEquipRequirements;

    /// <summary>
    /// Whether the behaviour or ruleset is taken off as soon as its combatant no longer meets <see cref="equipRequirement"/>. Used
    /// only if <see cref="useEquipRequirements"/> is true.
    /// </summary>
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;

    /// <summary>Whether the behaviour or ruleset has an effect only while its combatant meets <see cref="userRequirement"/>.</summary>
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;

    /// <summary>
    /// Whether the notifications about gaining and losing the behaviour or ruleset are defined here, instead of in the inventory settings.
    /// </summary>
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    [OldName("usePortrait")] public TypePrefabViewPortrait[] portrait = [];

    protected EquippableAI() { }

    protected EquippableAI(string name) : base(name) { }

    public int TypeID => typeID;

    public IContentSimple? GetTypeContent() => Tarv.AITypes.Get(typeID);

    public string GetInfo(Combatant? c) => "";

    /// <summary>
    /// The requirement that the combatant must always meet to keep the behaviour or ruleset equipped; null for no requirement.
    /// </summary>
    internal SimpleCombatantRequirement? KeptRequirement => useEquipRequirements && autoUnequip ? equipRequirement : null;

    /// <summary>Returns the notification that tells the player when the behaviour or ruleset is gained or lost.</summary>
    internal abstract AINotification GetNotification(bool isAdded);

    internal abstract ConsoleTextAI GetConsoleText(bool isAdded);

    /// <summary>
    /// Returns whether the behaviour or ruleset takes effect now. This is partly random, so the result can differ from call to call.
    /// </summary>
    public bool CheckRequirements(Combatant user) =>
        Tarv.GameSettings.CheckRandom(chanceValue.GetValue(user, user)) && !(useUserRequirements && userRequirement?.Check(user) == false);

    public bool CanEquip(Combatant user) =>
        !(singleEquip && IsEquipped(user.AI)) && !(useEquipRequirements && equipRequirement?.Check(user) == false);

    protected abstract bool IsEquipped(CombatantAI ai);

    /// <summary>
    /// Returns the action that this behaviour or ruleset chooses for the user; null to let the next behaviour or ruleset choose.
    /// </summary>
    public abstract BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies);

    /// <summary>Changes the user's move AI if the settings of this behaviour or ruleset say so. Returns whether they do.</summary>
    public abstract bool ChangeMoveAI(Combatant user);

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, template);

    /// <summary>
    /// Creates the object that shows this behaviour or ruleset in a scene, where the player can collect
    /// it. Returns null if no such object is defined.
    /// </summary>
    public WorldObject? GetTemplateInstance() => template.IsAlive() ? HaldenWrapper.Instantiate(template) : null;
}
