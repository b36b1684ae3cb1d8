using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the abilities of the combatant for whom the menu screen is open.</summary>
[TarvEditorHelp("Ability")]
public class AbilityMenuPart : UseMenuPart
{
    public bool showAbilityPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int abilityPortraitTypeID;

    // The fields from addAttacks to addTemporary decide which abilities are listed.
    public bool addAttacks;

    /// <summary>Whether to list the ability with which the combatant counters attacks.</summary>
    public bool addCounter;

    /// <summary>Whether to list the ability that the combatant's class provides.</summary>
    public bool addClass;
    public bool addActive = true;
    public bool addPassive = true;

    /// <summary>Whether to list temporary abilities. "Only" leaves out all others.</summary>
    public IncludeCheckType addTemporary;

    /// <summary>Whether input keys change the level at which the selected ability is used.</summary>
    public bool allowLvlChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int increaseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int decreaseKey;

    /// <summary>
    /// Whether the choice of the level wraps around: <see cref="increaseKey"/> leads from the highest level to the first, and
    /// <see cref="decreaseKey"/> leads back. Used only if <see cref="allowLvlChange"/> is true.
    /// </summary>
    public bool loopLevels;

    private readonly AbilityBox abilities;

    public AbilityMenuPart() => abilities = new(this);

    protected override IEnumerable<MenuBox> Lists => [abilities];

    private protected override UseListBox List => abilities;

    private CombatantAbilities? Held => Screen?.Combatant?.Abilities;

    public override TarvDataType TypeData => TarvDataType.AbilityType;

    protected internal override List<int> GetTypes(int parentType) =>
        Held?.GetTypes(parentType, addAttacks, addCounter, addClass, addActive, addPassive, addTemporary) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => HasType(checkParent, typeID, false);

    protected internal override bool HasNew(int typeID) => HasType(mergeSubTypes || typeDisplay == MenuTypeDisplay.GUIBox, typeID, true);

    protected internal override bool HasAny => HasType(checkParent: false, AllTypes, checkNewContent: false);

    private bool HasType(bool checkParent, int typeID, bool checkNewContent) =>
        Held?.HasType(checkParent, typeID, addAttacks, addCounter, addClass, addActive, addPassive, addTemporary, checkNewContent) == true;

    protected override bool HearsUser => true;

    /// <summary>Lets the ability list use a pressed key first. Only keys that the list doesn't use can switch to another type.</summary>
    public override bool Tick(GUIBox origin) => origin == abilities.Box && abilities.Tick() || base.Tick(origin);

    private sealed class AbilityBox(AbilityMenuPart part) : UseListBox(part)
    {
        protected override int PortraitTypeID => part.showAbilityPortraits ? part.abilityPortraitTypeID : -1;

        protected override void Gather(int typeID, List<IShortcut> found)
        {
            foreach (var ability in part.Held!.GetByType(
                part.Types.Merges(typeID), typeID, part.addAttacks, part.addCounter, part.addClass, part.addActive, part.addPassive, part.addTemporary))
                if (!ability.Setting.hidden)
                    found.Add(ability);
        }

        /// <summary>
        /// Returns the button for an ability. If the accept key opens the submenu, the button is active only if the submenu can open.
        /// </summary>
        protected override ChoiceContent? GetButton(IShortcut entry)
        {
            var choice = base.GetButton(entry);
            if (Keys.IsAccept)
                choice?.Active = Keys.OpensFor(entry);
            return choice;
        }

        public override bool Tick() => ChangeLevel() || base.Tick();

        /// <summary>
        /// Raises or lowers the level at which the selected ability will be used, if one of the keys for that is
        /// pressed. Returns whether the level has changed.
        /// </summary>
        private bool ChangeLevel()
        {
            var change = !part.allowLvlChange ? 0 : Tarv.InputKeys.IsPressed(part.increaseKey) ? 1 : Tarv.InputKeys.IsPressed(part.decreaseKey) ? -1 : 0;
            if (change == 0 || Selected is not AbilityShortcut ability || !ability.ChangeUseLevel(change, part.loopLevels))
                return false;
            Box!.Audio.PlayAbilityLevel();
            part.Update(this);
            return true;
        }

        protected override MarkNewContent GetNewRule(IShortcut ability) => MarkNewContent.Ability;
    }
}
