/*
 * Checks that a game which is saved and loaded again gives back the same party, so that equipment,
 * effects, shortcuts and status values neither get lost nor count twice. Each test describes a
 * small project through Fighters, starts it, makes combatants in the active group with Make and
 * brings them into the state in question. Reload then sends that state through SaveGame and
 * LoadGame, and the test compares what Hero or Party shows afterwards. References taken before a
 * Reload may belong to the replaced game, so the tests ask Hero and Party again after it. IDs in
 * the settings are positions in the lists above them, counted from 0.
 */
using System.Linq;
using TarvFramework.Formulas.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

/// <summary>Tests how the player's group is saved and loaded.</summary>
public class SavedPartyTests
{
    /// <summary>
    /// Strike fills position 0 in the ability lists of the tests that use this constant, so Song
    /// has to stay second there.
    /// </summary>
    private const int Song = 1;

    private static Group Party => Tarv.Game.ActiveGroup;

    /// <summary>
    /// Looked up anew on each use, so it follows the group into the loaded game. It needs a leader,
    /// so it can't be used while the group is empty, for example between Leave and Join.
    /// </summary>
    private static Combatant Hero => Party.Leader!;

    private static void Reload() => Tarv.Game.PlayerHandler.LoadGame(Tarv.Game.PlayerHandler.SaveGame());

    /// <summary>
    /// Puts a new piece into the inventory first, because Equip takes it from there. The assertion
    /// stops a test early if the class, the piece or its requirements forbid the part, as later
    /// checks would mean nothing without the worn piece.
    /// </summary>
    private static void Wear(int armorID, int part)
    {
        var piece = new EquipShortcut(EquipSet.Armor, armorID, 1, 1);
        Hero.Inventory.AddWhole(piece);
        Assert.True(Hero.Equipment.Equip(part, piece, Hero.Inventory));
    }

    /// <summary>
    /// Raises a single status value. This method is called inside lambdas, while the "More =" in
    /// the initializers sets a member of Fighters and has nothing to do with it.
    /// </summary>
    private static BonusSettings More(int statusID, int bonus) => new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = statusID, bonus = bonus }] } };

    private static StatusRequirement Needs(BaseStatusRequirement status) => new() { requirementType = StatusRequirementType.Status, status = status };

    /// <summary>
    /// With autoUnequip, a piece may come off again once its requirement fails. That makes a wrong
    /// order of loading visible: a piece that is checked before its requirement is restored would
    /// be lost.
    /// </summary>
    private static EquipRequirements Strict(BaseStatusRequirement status) => new() { autoUnequip = true, statusRequirement = [Needs(status)] };

    /// <summary>
    /// Every piece depends on something else that has to be loaded. The ring needs Song, the chain
    /// needs the charm, and the crown needs more than 150 health, which the hero has only with the
    /// 100 that Song adds. The crown also needs the part Brow, which the class doesn't offer (its
    /// second entry is false) and Song adds as part 1.
    /// </summary>
    [Fact]
    public void EquipmentWhoseRequirementsAreMetStaysOnAfterLoading()
    {
        BaseStatusRequirement hasCharm = new() { statusNeeded = StatusNeeded.Inventory, itemCheck = new() { quantity = 1 } };
        using var world = new Fighters
        {
            Abilities = () =>
            [
                new("Strike"),
                new("Song") { useableIn = UseableIn.None, level = [new() { passive = new() { bonus = More(MaxHealth, 100), addEquipmentPart = [1] } }] },
            ],
            Items = () => [new("Charm")],
            Parts = () => [new("Finger"), new("Brow"), new("Neck")],
            Armors = () =>
            [
                new("Ring") { equipPart = [true, false, false], equipRequirements = Strict(new() { statusNeeded = StatusNeeded.Ability, selectionID = Song }) },
                new("Crown") { equipPart = [false, true, false], equipRequirements = Strict(new() { selectionID = Health, value = 150, comparison = ValueCheck.IsGreater }) },
                new("Chain") { equipPart = [false, false, true], equipRequirements = Strict(hasCharm) },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true, false, true], armor = [true, true, true] },
            Combatant = hero => hero.aiBehaviourSlot = [new() { unequip = true }],
            More = project => project.With<AIBehavioursSettings>(section => section.data =
                [new("Courage") { useEquipRequirements = true, autoUnequip = true, equipRequirement = new() { req = [Needs(hasCharm)] } }]),
        }.Start();
        var hero = Make(Party);
        // The order matters: Song raises the maximum, then the health is filled up to 200, and
        // only then does the crown's demand for more than 150 hold. The charm must be in the
        // inventory before the chain and the behaviour that ask for it.
        Party.Abilities.Learn(Song, 1);
        hero.Inventory.Add(new ItemShortcut(0, 1));
        hero.Status.ResetStatus(true);
        hero.Status.Regenerate(false);
        for (var armor = 0; armor < 3; armor++)
            Wear(armor, armor);
        hero.AI.EquipAIBehaviour(0, 0);
        // The second pass saves a game that was itself loaded, so a loss that shows only after
        // repeated loading is found too.
        for (var i = 0; i < 2; i++)
        {
            Reload();
            Assert.Equal(200, Hero.Status[Health].GetValue());
            // The pieces are compared after a tick and not directly after loading, so that
            // automatic unequipping during the tick would be noticed as well.
            Hero.Tick(0, 0);
            Assert.Equal(["Ring", "Crown", "Chain"], Hero.Equipment.GetWorn(-1).Select(piece => piece.GetName()));
            Assert.True(Hero.AI.IsAIBehaviourEquipped(0));
        }
    }

    /// <summary>
    /// Song is learned through the hero's development and Strike is lent by the ring, so loading
    /// restores abilities from two sources. Neither may be treated as new: that would write "learns
    /// Song" to the console again or refill a slot which the player has cleared.
    /// </summary>
    [Fact]
    public void LoadingReportsNothingAgainAndLeavesClearedSlotsEmpty()
    {
        using var world = new Fighters
        {
            Abilities = () => [new("Strike") { level = [new() { active = new() }] }, new("Song") { level = [new() { active = new() }] }],
            Combatant = hero => hero.abilityDevelopment.atLevel = [new() { abilityID = Song }],
            Parts = () => [new("Finger")],
            Armors = () => [new("Ring") { equipPart = [true], level = [new() { equipmentAbility = [new() { abilityID = 0 }] }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], armor = [true] },
            Shortcuts = settings => settings.autoAddShortcuts = [new() { endIndex = 3 }],
            More = project => project.With<ConsoleSettings>(console => console.useConsole = true),
        }.Start();
        var hero = Make(Party);
        Wear(0, 0);
        for (var i = 0; i < 3; i++)
            hero.Shortcuts.CheckAutoAdd();
        Assert.Equal(["Song", "Strike"], Slots());
        // Empties both filled slots while the hero still has both abilities. After loading,
        // CheckAutoAdd therefore has candidates at hand and must still leave the slots alone.
        hero.Shortcuts.Current![0] = hero.Shortcuts.Current[1] = null;
        var lines = Tarv.Game.Console.GetLines();
        Assert.Contains("learns Song", lines);
        Reload();
        for (var i = 0; i < 3; i++)
            Hero.Shortcuts.CheckAutoAdd();
        Assert.Equal((lines, 0), (Tarv.Game.Console.GetLines(), Slots().Length));

        // Reads the slots 0 to 3, the range of the automatic shortcuts. OfType drops the nulls of
        // empty slots, so the length is the number of filled ones.
        static string[] Slots() => [.. Enumerable.Range(0, 4).Select(i => Hero.Shortcuts.Current![i]?.GetName()).OfType<string>()];
    }

    /// <summary>
    /// The slot is a local object that lives on through Reload, so it has to find its piece again
    /// in the loaded game. It is tried with an inventory shared by the group, as a shortcut of the
    /// group and of one member, and with a member's own inventory.
    /// </summary>
    [Theory]
    [InlineData(CombatantScope.Group, false), InlineData(CombatantScope.Group, true), InlineData(CombatantScope.Individual, false)]
    public void AfterLoadingASlotStillFollowsAPieceThatChangesWhileItIsWorn(CombatantScope scope, bool isGroups)
    {
        using var world = new Fighters
        {
            Inventory = bag => bag.type = scope,
            Parts = () => [new("Finger")],
            Armors = () => [new("Ring") { equipPart = [true], level = [new() { useDurability = true, maxDurability = new(50) }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], armor = [true] },
        }.Start();
        Make(Party);
        var slot = new ShortcutSlot { isGroupShortcut = isGroups };
        Hero.Inventory.Add(new EquipShortcut(EquipSet.Armor, 0, 1, 1));
        slot.SetShortcut(Hero, Hero.Inventory.GetEquipment(0, ItemDropType.Armor));
        Reload();
        for (var i = 0; i < 2; i++)
        {
            var ring = Hero.Inventory.GetEquipment(0, ItemDropType.Armor)!;
            Hero.Equipment.Equip(0, ring, Hero.Inventory);
            // The first pass changes the ring in the game in which it was put on. The second pass
            // loads while the ring is worn, so that the link between slot and worn piece has to
            // come through the save as well.
            if (i > 0)
                Reload();
            // The ring is fetched again because the variable may still hold the piece from before
            // loading. Assert.Same compares identity, so an equal copy in the slot would fail.
            ring = Hero.Equipment[0].Equipment!;
            ring.ChangeDurability(Hero, 10, SimpleOperator.Sub);
            Hero.Equipment.Unequip(0, Hero.Inventory, reset: true);
            Assert.Same(ring, slot.GetShortcut(Hero, out _));
        }
    }

    /// <summary>
    /// Two stackable effects act as counters. The stone takes 8 of 10 units of space, which is 80
    /// percent and more than the 50 at which Laden is cast. The ring lends Bloom, which adds Glow.
    /// If loading cast them once more on top of the saved ones, a count would be 2.
    /// </summary>
    [Fact]
    public void LoadingDoesNotDoubleTheEffectsOfWeightAndRings()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Laden") { stackable = EffectStacking.Enabled }, new("Glow") { stackable = EffectStacking.Enabled }],
            Inventory = bag => (bag.limit, bag.limitValue, bag.fullCast) = (true, new(10), [new() { percent = 50, effectID = 0 }]),
            Abilities = () =>
            [
                new("Strike"),
                new("Bloom") { useableIn = UseableIn.None, level = [new() { passive = new() { autoEffects = new() { effect = [new() { effectID = 1, effectCast = EffectCast.Add }] } } }] },
            ],
            Items = () => [new("Stone") { inventorySpace = 8 }],
            Parts = () => [new("Finger")],
            Armors = () => [new("Ring") { equipPart = [true], level = [new() { equipmentAbility = [new() { abilityID = 1 }] }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], armor = [true] },
        }.Start();
        var hero = Make(Party);
        hero.Inventory.Add(new ItemShortcut(0, 1));
        Wear(0, 0);
        // The count is checked before the first load, after one and after two. A third load
        // precedes the unequipping below.
        for (var i = 0; i < 3; i++)
        {
            Assert.Equal((1, 1), (Hero.Status.GetStackedEffectCount(0), Hero.Status.GetStackedEffectCount(1)));
            Reload();
            Hero.Tick(0, 0);
        }
        // Taking off the ring must remove Glow completely. A leftover from loading would keep the
        // effect set even though its source is gone.
        Hero.Equipment.Unequip(0, Hero.Inventory, reset: true);
        Assert.False(Hero.Status.IsEffectSet(1));
    }

    private static AutoEffects Gives(int effectID) => new() { effect = [new() { effectID = effectID, effectCast = EffectCast.Add }] };

    /// <summary>A hero without a charm is afraid. A potion takes the fear away, until something happens to the inventory again.</summary>
    [Fact]
    public void AnAutomaticEffectThatWasTakenAwayDoesNotReturnByLoading()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Fear") { autoApply = true, applyRequirement = [Needs(new() { statusNeeded = StatusNeeded.Inventory, itemCheck = new(), inInventory = false })] }],
            Items = () => [new("Charm"), new("Stone")],
        }.Start();
        Make(Party).Inventory.Add(new ItemShortcut(1, 1));
        Hero.Inventory.AICollection.AddAIBehaviour(0);
        world.Step(0.02f);
        Hero.Status.RemoveEffect(0);
        Reload();
        world.Step(0.02f);
        Assert.False(Hero.Status.IsEffectSet(0));
    }

    /// <summary>
    /// The stone needs 18 of 10 units, far above the 50 percent at which Laden is cast, and the
    /// effect's ID is left at its default, 0. The hero is outside the active group during both
    /// loads, so this covers the way inactive members are restored.
    /// </summary>
    [Fact]
    public void LoadingTwiceDoesNotBurdenAnAbsentMemberTwice()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Laden") { stackable = EffectStacking.Enabled }],
            Inventory = bag => (bag.limit, bag.limitValue, bag.fullCast) = (true, new(10), [new() { percent = 50 }]),
            Items = () => [new("Stone") { inventorySpace = 18 }],
        }.Start();
        Make(Party).Inventory.Add(new ItemShortcut(0, 1));
        Party.Leave(Hero);
        for (var i = 0; i < 2; i++)
            Reload();
        // Hero can't be used here because the group has no leader until this call. Afterwards the
        // returned member leads it, and Laden must still count once.
        Party.Join(Party.GetInactiveGroup()[0]);
        Assert.Equal(1, Hero.Status.GetStackedEffectCount(0));
    }

    /// <summary>
    /// The ring lends an ability that causes rage, but only during battles. In the loaded game, the battle is over, so the rage ends. This
    /// is also true if the hero was already raging before he put on the ring.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AnEffectEndsWhenLoadingTakesAwayTheAbilityThatGaveIt(bool isRaging)
    {
        using var world = new Fighters
        {
            Effects = () => [new("Rage")],
            Abilities = () => [new("Strike"), new("Fury") { useableIn = UseableIn.None, level = [new() { passive = new() { autoEffects = Gives(0) } }] }],
            Parts = () => [new("Finger")],
            Armors = () =>
            [
                new("Ring")
                {
                    equipPart = [true],
                    level = [new() { equipmentAbility = [new() { abilityID = 1, statusRequirement = [Needs(new() { statusNeeded = StatusNeeded.InBattle })] }] }],
                },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true], armor = [true] },
        }.Start();
        Make(Party);
        if (isRaging)
            Hero.Status.AddEffect(0, Hero);
        Wear(0, 0);
        Hero.Battle.StartBattle();
        // Makes sure that the battle really switched the lent ability on. Without this, the last
        // assertion could pass simply because the rage had never begun.
        Assert.True(Hero.Status.IsEffectSet(0));
        Reload();
        Assert.False(Hero.Status.IsEffectSet(0));
    }

    /// <summary>The ring and the crown teach the same song, but only the crown's version brings light.</summary>
    [Fact]
    public void LoadingDoesNotDoubleTheEffectOfAnAbilityThatTwoPiecesLend()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Light") { stackable = EffectStacking.Enabled }],
            Abilities = () => [new("Strike"), new("Song") { useableIn = UseableIn.None, level = [new() { passive = new() }, new() { passive = new() { autoEffects = Gives(0) } }] }],
            Parts = () => [new("Finger"), new("Brow")],
            Armors = () =>
            [
                new("Ring") { equipPart = [true, false], level = [new() { equipmentAbility = [new() { abilityID = Song }] }] },
                new("Crown") { equipPart = [false, true], level = [new() { equipmentAbility = [new() { abilityID = Song, abilityLevel = 2 }] }] },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true, true], armor = [true, true] },
        }.Start();
        Make(Party);
        Wear(0, 0);
        Wear(1, 1);
        Reload();
        Assert.Equal(1, Hero.Status.GetStackedEffectCount(0));
    }

    /// <summary>The class demands an oath, which costs a part of the shield only once. The game is saved in the moment in which the hero falls.</summary>
    [Fact]
    public void AnEffectThatTheClassKeepsOutlastsADeathWhileLoading()
    {
        using var world = new Fighters
        {
            Effects = () => [new("Oath") { endOnDeath = true, condition = [new() { statusID = Shield, value = new(5), setter = ValueSetter.Value, simpleOperator = SimpleOperator.Sub }] }],
            Class = trade => trade.autoEffects = Gives(0),
        }.Start();
        Make(Party);
        // Nothing runs between the fall and the save, so loading has to deal with the death
        // itself. The oath ends on death but the class gives it again. One oath costs 5, which
        // leaves 45 of 50 shield; paying again would leave 40.
        Hero.Status[Health].SetValue(0);
        Reload();
        Assert.Equal((true, 45), (Hero.Dead, Hero.Status[Shield].GetValue()));
    }

    /// <summary>A hero who rests is content. A battle ends both effects, and both begin again after it.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void EffectsThatBeginAfterABattleAlsoBeginAfterLoadingAGameSavedDuringIt(bool isLoaded)
    {
        using var world = new Fighters
        {
            Effects = () =>
            [
                new("Content") { endWithBattle = true, autoApply = true, applyRequirement = [Needs(new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = 1, applied = true })] },
                new("Rest"),
            ],
            Class = trade => trade.autoEffects = new()
            {
                effect =
                [
                    new()
                    {
                        effectID = 1, effectCast = EffectCast.Add, requirementType = RequirementTargetType.User,
                        requirement = new() { req = [Needs(new() { statusNeeded = StatusNeeded.InBattle, isInBattle = false })] },
                    },
                ],
            },
        }.Start();
        Make(Party).Battle.StartBattle();
        // Rest isn't marked to end with a battle, so the test removes it itself. Both effects then
        // have to begin anew, whichever way the battle ends.
        Hero.Status.RemoveEffect(1, force: true);
        if (isLoaded)
            Reload();
        else
            Hero.Battle.EndBattle();
        Assert.Equal((true, true), (Hero.Status.IsEffectSet(0), Hero.Status.IsEffectSet(1)));
    }

    /// <summary>
    /// A loaded game doesn't continue the battle. So loading has to do what the end of a battle does: remove
    /// the battle's status effects and revive the fallen.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AGameSavedInABattleIsLoadedAsIfTheBattleHadEnded(bool inBattle)
    {
        using var world = new Fighters
        {
            Effects = () => [new("Fury") { endWithBattle = true }],
            More = project => project.With<BattleSystemSettings>(section =>
                (section.turnBased.bonuses.reviveAfterBattle, section.turnBased.bonuses.reviveSetter) = (true, [new() { statusID = Health, value = 5 }])),
        }.Start();
        // The friend is made second and is therefore found at index 1 of the group after loading.
        var (hero, friend) = (Make(Party), Make(Party));
        hero.Status.AddEffect(0, hero, force: true);
        friend.Dead = true;
        if (inBattle)
        {
            hero.Battle.StartBattle();
            friend.Battle.StartBattle();
        }
        Reload();
        // Without a battle, loading must change nothing: Fury still counts 1 and the friend stays
        // dead. With one, Fury is gone and the friend lives.
        Assert.Equal((inBattle ? 0 : 1, !inBattle), (Hero.Status.GetStackedEffectCount(0), Party.GetGroup()[1].Dead));
    }

    /// <summary>
    /// The start value is 0 and the maximum comes from Strength through the formula. If loading
    /// limited the health before the formula was calculated, the limit would be 0 and the hero
    /// would die. With a maximum of 50 and 20 lost, 30 must remain.
    /// </summary>
    [Fact]
    public void ACombatantWhoseMaximumHealthIsAFormulaSurvivesLoading()
    {
        using var world = new Fighters { Values = values => values[MaxHealth].combined = true, Combatant = hero => hero.startValue[MaxHealth] = 0 }.Start();
        Tarv.Formulas.data = [new("Max health") { startIndex = 0, step = [new StatusValueStep { id = Strength }] }];
        Make(Party);
        Hurt(Hero, 20);
        Reload();
        Assert.Equal((false, 30), (Hero.Dead, Hero.Status[Health].GetValue()));
    }

    /// <summary>
    /// Both effects apply themselves without a requirement, so nothing but the saved state can tell
    /// that Fresh has ended. Brave has to remain, which shows that loading doesn't just drop all
    /// effects. The first pass checks the state before loading, the second the state after it.
    /// </summary>
    [Fact]
    public void AnAutomaticEffectThatHasEndedDoesNotReturnByLoading()
    {
        using var world = new Fighters { Effects = () => [new("Fresh") { autoApply = true }, new("Brave") { autoApply = true }] }.Start();
        Make(Party).Status.RemoveEffect(0);
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal([1], Hero.Status.Effects.ConvertAll(effect => effect.ID));
            Reload();
        }
    }
}
