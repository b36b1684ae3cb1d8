using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A set of battle AIs that a combatant can equip.</summary>
public class AIBehaviour : EquippableAI
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;

    /// <summary>
    /// Whether each combatant needs a separate copy of this behaviour to equip it. Otherwise a single copy is enough for everybody.
    /// </summary>
    public bool useQuantity;

    /// <summary>The template of the object that shows the AI behaviour in a scene, where the player can collect it.</summary>
    public WorldObject? template;
    public Vector3 spawnOffset;

    /// <summary>
    /// The change of sympathy between the owner's faction and the thief's faction when the behaviour is stolen. Negative values lower the
    /// sympathy. <see cref="FactionSetting.changeItem"/> is added to this value.
    /// </summary>
    public float sympathyChange;

    /// <summary>The chance that the behaviour takes effect, in percent. Decided again each time that the AI uses the behaviour.</summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();

    /// <summary>
    /// Whether <see cref="moveAIChange"/> is applied to the combatant's move AI only when this behaviour has chosen an action.
    /// Otherwise it is applied as soon as the behaviour is equipped.
    /// </summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();

    /// <summary>Whether a combatant can equip only one copy of this behaviour at a time.</summary>
    public bool singleEquip = true;

    /// <summary>Whether a combatant must meet <see cref="equipRequirement"/> to equip the behaviour.</summary>
    public bool useEquipRequirements;

    /// <summary>
    /// Whether the behaviour is taken off as soon as its combatant no longer meets <see cref="equipRequirement"/>. Used
    /// only if <see cref="useEquipRequirements"/> is true.
    /// </summary>
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;

    /// <summary>Whether the behaviour has an effect only while its combatant meets <see cref="userRequirement"/>.</summary>
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;

    /// <summary>
    /// Whether the notifications about gaining and losing the behaviour are defined here, instead of in the inventory settings.
    /// </summary>
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    public TypePrefabViewPortrait[] portrait = [];

    /// <summary>The battle AIs that choose the combatant's actions. The first one that finds an action decides.</summary>
    public BattleAISelection[] battleAI = [];

    public AIBehaviour() { }

    public AIBehaviour(string name) : base(name) { }

    public override int TypeID => typeID;

    protected override string IconWord => "aibehaviour";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    internal override SimpleCombatantRequirement? KeptRequirement => useEquipRequirements && autoUnequip ? equipRequirement : null;

    internal override AINotification GetNotification(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownNotifications, addedNotification, Tarv.InventorySettings.notifications.aiBehaviourAdded)
        : OwnOrDefault.Of(ownNotifications, removedNotification, Tarv.InventorySettings.notifications.aiBehaviourRemoved);

    internal override ConsoleTextAI GetConsoleText(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.aiBehaviourAdd)
        : OwnOrDefault.Of(ownConsoleRemove, consoleRemove, Tarv.ConsoleSettings.aiBehaviourRemove);

    public override bool CheckRequirements(Combatant user) => TakesPart(user, chanceValue, useUserRequirements, userRequirement);

    public override bool CanEquip(Combatant user) =>
        !(singleEquip && user.AI.IsAIBehaviourEquipped(ID)) && !(useEquipRequirements && equipRequirement?.Check(user) == false);

    public override IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, template);

    public override WorldObject? GetTemplateInstance() => template.IsAlive() ? HaldenWrapper.Instantiate(template) : null;

    public override BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user))
            return null;
        foreach (var entry in battleAI)
            if (entry.GetAction(user, allies, enemies) is { } action)
            {
                if (moveAIChangeOnUse)
                    moveAIChange.Change(user);
                return action;
            }
        return null;
    }

    public override bool ChangeMoveAI(Combatant user) => !moveAIChangeOnUse && CheckRequirements(user) && moveAIChange.Change(user);
}

public class AIBehavioursSettings(TarvProjectAsset project) : LanguageListSettings<AIBehaviour>(project, [new("Default")])
{
    public override string FILENAME => "aiBehaviours";
    public override TarvDataType DataType => TarvDataType.AIBehaviour;
}
