/*
 * Checks that worn equipment, the bag, status values and abilities agree when pieces are put on,
 * taken off, worn out, levelled up or saved. Start builds a world with four parts, three weapons
 * and two armours, and lets a test change these definitions first; tests that need other
 * definitions fill in a Fighters object themselves. A test then usually makes a hero with Make,
 * fills the bag with Give, wears pieces with PutOn and compares Worn, Strong, Lent or the bag with
 * what it expects. The world has to be started first, because the definitions come from it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class EquipmentTests
{
    /// <summary>
    /// These follow the order of Parts in Start. The arrays equipPart and blockPart have one entry
    /// for each part in the same order, so the shield's [false, true, false, false] allows just the
    /// left hand.
    /// </summary>
    private const int RightHand = 0, LeftHand = 1, Head = 2, Face = 3;
    /// <summary>
    /// Weapons and armours are numbered separately: Sword and Helmet are both 0, and the EquipSet
    /// tells them apart. The mask has no constant and appears as armour 1.
    /// </summary>
    private const int Sword = 0, Odachi = 1, Shield = 2;
    private const int Helmet = 0;

    private static World Start(
        Action<Weapon[]>? weapons = null, Action<Armor[]>? armors = null, Action<InventorySettings>? inventory = null, Func<Ability[]>? abilities = null,
        Func<StatusEffectSetting[]>? effects = null) => new Fighters
        {
            Parts = () => [new("Right hand"), new("Left hand"), new("Head"), new("Face")],
            Weapons = () =>
            {
                // A sword fits either hand, so two can be worn at once. The odachi names the same
                // parts, but its type Multi makes it take both together.
                Weapon[] all =
                [
                    new("Sword") { equipPart = [true, true, false, false] },
                new("Odachi") { equipPart = [true, true, false, false], equipType = EquipType.Multi },
                new("Shield") { equipPart = [false, true, false, false] },
                ];
                // The test changes the array in place before the project receives it.
                weapons?.Invoke(all);
                return all;
            },
            Armors = () =>
            {
                Armor[] all = [new("Helmet") { equipPart = [false, false, true, false], blockPart = [false, false, true, true] }, new("Mask") { equipPart = [false, false, false, true] }];
                armors?.Invoke(all);
                return all;
            },
            Inventory = inventory,
            Abilities = abilities,
            Effects = effects,
            Class = trade => trade.equipment = new() { equipPart = [true, true, true, true], weapon = [true, true, true], armor = [true, true] },
        }.Start();

    /// <summary>
    /// The hero's attack index is 2, but the sword's attacks have the indexes 0 and 1. Equipping
    /// must start again at 0, which gives ability 3, the cut.
    /// </summary>
    [Fact]
    public void AWeaponsOwnAttacksBeginWithTheFirstOne()
    {
        using var world = Start(
            weapons: all => (all[Sword].ownAttack, all[Sword].baseAttack) = (true, [new() { id = 3 }, new() { id = 4 }]),
            abilities: () => [new("Fist"), new("Kick"), new("Push"), new("Cut"), new("Thrust")]);
        var hero = Make();
        hero.Abilities.AttackIndex = 2;
        hero.Equipment.Equip(RightHand, Give(hero, EquipSet.Weapon, Sword), hero.Inventory, keepUnequipped: false, reset: false);
        Assert.Equal("Cut", hero.Abilities.GetCurrentBaseAttack()!.GetName());
    }

    [Fact]
    public void ADroppedPieceKeepsItsDurability()
    {
        using var world = Start(weapons: all => all[Sword].level = [new() { useDurability = true, autoInitDurability = true, maxDurability = new(50) }]);
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.SpawnedObject = world.Add();
        Give(hero, EquipSet.Weapon, Sword).ChangeDurability(hero, 20, SimpleOperator.Sub);
        // The drop names the weapon by its id, but the collector must receive the piece from the
        // bag. A new one would have a durability of 50 instead of 50 - 20 = 30.
        hero.Inventory.Drop([new ItemGain { type = ItemDropType.Weapon, id = Sword }], showNotification: false, showConsole: false);
        var dropped = Assert.Single(Assert.Single(world.FindAll<ItemCollector>()).ItemList);
        Assert.Equal((0, 30), (hero.Inventory.Weapons.GetCount(Sword), ((EquipShortcut)dropped).Durability));
    }

    /// <summary>An event can take off a sword, wait, and then look for it in the bag.</summary>
    [Fact]
    public void APieceThatWasTakenOffStaysTheSameObject()
    {
        using var world = Start(inventory: settings => settings.weaponAddType = InventoryAddType.AutoSplit);
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        var sword = hero.Equipment[RightHand].Equipment!;
        hero.Equipment.Unequip(sword, hero.Inventory);
        Assert.Same(sword, Assert.Single(hero.Inventory.GetContent(addMoney: false)));
    }

    /// <summary>
    /// Returns the same object that it hands to the inventory, so that a test can wear or change
    /// it. The test with the full inventory relies on AddWhole taking pieces beyond the limit.
    /// </summary>
    private static EquipShortcut Give(Combatant hero, EquipSet type, int id, int quantity = 1, int level = 1)
    {
        var piece = new EquipShortcut(type, id, level, quantity);
        hero.Inventory.AddWhole(piece);
        return piece;
    }

    /// <summary>
    /// Returns whether the piece is worn in the end. The part -1 leaves the choice to the
    /// equipment: a second sword, for example, goes into the free hand.
    /// </summary>
    private static bool PutOn(Combatant hero, int part, EquipShortcut piece) => hero.Equipment.Equip(part, piece, hero.Inventory);

    /// <summary>
    /// Lists what the hero wears on each equipment part: a name, "^" if a piece of equipment on another part covers
    /// this one, "x" for a blocked part, or "-" for nothing.
    /// </summary>
    private static string Worn(Combatant hero) => string.Join(' ', Enumerable.Range(0, 4).Select(i => hero.Equipment[i] switch
    {
        { Equipment: { } piece } => piece.GetName(),
        { IsLinked: true } => "^",
        { IsBlocked: true } => "x",
        _ => "-",
    }));

    [Fact]
    public void ATwoHandedSwordFillsAndFreesBothHands()
    {
        using var world = Start();
        var hero = Make();
        Assert.True(PutOn(hero, LeftHand, Give(hero, EquipSet.Weapon, Shield)));
        // The odachi needs the shield's hand too, so the shield goes back into the bag. The link
        // between the hands has to survive saving, and unequipping the linked left hand takes off
        // the whole sword.
        Assert.True(PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Odachi)));
        Assert.Equal(("Odachi ^ - -", 1), (Worn(hero), hero.Inventory.Weapons.GetCount(Shield)));
        hero.Equipment.LoadGame(hero.Equipment.SaveGame());
        Assert.Equal("Odachi ^ - -", Worn(hero));
        hero.Equipment.Unequip(LeftHand, hero.Inventory, reset: true);
        Assert.Equal(("- - - -", 1), (Worn(hero), hero.Inventory.Weapons.GetCount(Odachi)));
    }

    /// <summary>At dawn, an event can turn a wolf into a man again and dress him in the same frame.</summary>
    [Fact]
    public void APieceCanBePutOnAsSoonAsTheEffectThatBlockedItsPartHasEnded()
    {
        using var world = Start(effects: () => [new("Paws") { blockedEquipmentPart = [RightHand] }]);
        var hero = Make();
        var sword = Give(hero, EquipSet.Weapon, Sword);
        hero.Status.AddEffect(0, hero);
        Assert.False(PutOn(hero, RightHand, sword));
        hero.Tick(0.1f, 0.1f);
        // No tick follows, so the part has to be free at once and not after the next update.
        hero.Status.RemoveEffect(0);
        Assert.True(PutOn(hero, RightHand, sword));
    }

    [Fact]
    public void APieceForABlockedPartReplacesTheBlockingPiece()
    {
        using var world = Start();
        var hero = Make();
        // The settings of this helmet contain a mistake: it also blocks the part on which it is worn.
        PutOn(hero, Head, Give(hero, EquipSet.Armor, Helmet));
        Assert.Equal("- - Helmet x", Worn(hero));
        // The helmet blocks the face from the head. It makes room for the mask by leaving both
        // parts and returning to the bag.
        PutOn(hero, Face, Give(hero, EquipSet.Armor, 1));
        Assert.Equal(("- - - Mask", 1), (Worn(hero), hero.Inventory.Armors.GetCount(Helmet)));
    }

    [Fact]
    public void NothingIsPutOnIfAPieceInTheWayCannotComeOff()
    {
        using var world = Start();
        var hero = Make();
        PutOn(hero, -1, Give(hero, EquipSet.Armor, Helmet));
        // The locked helmet can't make room, so PutOn fails as a whole and the mask stays in the
        // bag. The forced call below names the blocked face, and it mustn't reach the locked
        // helmet through it.
        hero.Equipment[Head].Locked = true;
        Assert.False(PutOn(hero, Face, Give(hero, EquipSet.Armor, 1)));
        Assert.Equal(("- - Helmet x", 1), (Worn(hero), hero.Inventory.Armors.GetCount(1)));
        hero.Equipment.Unequip(Face, hero.Inventory, reset: true, force: true);
        Assert.Equal("- - Helmet x", Worn(hero));
    }

    /// <summary>
    /// Exchanges pieces 500 times and checks after each step that none is lost or doubled. The bag
    /// has room for one piece while four are in play, so a piece that comes off can meet a full
    /// bag.
    /// </summary>
    [Theory]
    [InlineData(InventoryAddType.Add)]
    [InlineData(InventoryAddType.AutoStack)]
    [InlineData(InventoryAddType.AutoSplit)]
    public void EquippingWithAFullInventoryNeitherLosesNorDoublesPieces(InventoryAddType addType)
    {
        using var world = Start(inventory: settings =>
        {
            settings.weaponAddType = addType;
            settings.type = CombatantScope.Individual;
            settings.limit = true;
            settings.blockAdd = true;
            settings.limitValue = new(1);
            (settings.limitQuantity, settings.quantityLimit) = (true, 1);
        });
        // The fixed seed repeats the same steps in each run, so that a failure can be reproduced.
        var (hero, random, bag) = (Make(), new Random(3), new List<IShortcut>());
        foreach (var id in new[] { Sword, Sword, Odachi, Shield })
            Give(hero, EquipSet.Weapon, id);
        for (var i = 0; i < 500; i++)
        {
            bag.Clear();
            hero.Inventory.Weapons.GetContent(-1, false, bag);
            // If the bag has pieces, two of three rounds on average put one on, at a part from -1
            // to 1. The other rounds either move the right hand's piece to the left hand or empty
            // a hand.
            if (bag.Count > 0 && random.Next(3) > 0)
                PutOn(hero, random.Next(-1, 2), (EquipShortcut)bag[random.Next(bag.Count)]);
            else if (random.Next(2) > 0 && hero.Equipment[RightHand].Equipment is { } worn)
                PutOn(hero, LeftHand, worn);
            else
                hero.Equipment.Unequip(random.Next(2), hero.Inventory, reset: true);
            bag.Clear();
            hero.Inventory.Weapons.GetContent(-1, false, bag);
            var all = bag.Concat(Enumerable.Range(0, 4).Select(part => hero.Equipment[part].Equipment).OfType<EquipShortcut>()).ToArray();
            // An object mustn't be in the bag and on a part at once, or on two parts. An odachi
            // appears once, because the hand that it covers holds a link and no piece.
            Assert.Equal(all.Distinct(), all);
            // Equal swords may be stacked in one object with the quantity 2, so quantities are
            // added up instead of counting objects.
            Assert.Equal([2, 1, 1], new[] { Sword, Odachi, Shield }.Select(id => all.Where(piece => piece.ID == id).Sum(piece => piece.Quantity)));
        }
    }

    /// <summary>
    /// Between the old sword and the new one, the shield's requirement could fail for a moment. It
    /// has to be judged after the exchange, or the shield would come off too. Taking the sword away
    /// for good does remove the shield.
    /// </summary>
    [Fact]
    public void AShieldThatNeedsASwordStaysOnWhileSwordsAreExchanged()
    {
        using var world = Start(weapons => weapons[Shield].equipRequirements = new()
        {
            autoUnequip = true, statusRequirement = [Needs(new() { statusNeeded = StatusNeeded.Weapon, selectionID = Sword })],
        });
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        PutOn(hero, LeftHand, Give(hero, EquipSet.Weapon, Shield));
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        Assert.Equal("Sword Shield - -", Worn(hero));
        hero.Equipment.Unequip(RightHand, hero.Inventory, reset: true);
        Assert.Equal("- - - -", Worn(hero));
    }

    /// <summary>While the equipment is locked, the hero loses his right hand, and the sword that he needs for his shield.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void EquipmentThatCanNoLongerBeWornComesOffWhenItIsUnlocked(bool all)
    {
        using var world = Start(weapons => weapons[Shield].equipRequirements = new()
        {
            autoUnequip = true, statusRequirement = [Needs(new() { statusNeeded = StatusNeeded.Weapon, selectionID = Sword })],
        });
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        PutOn(hero, LeftHand, Give(hero, EquipSet.Weapon, Shield));
        hero.Equipment.LockAll(true);
        hero.Equipment.AddBlockedEquipmentPart(RightHand);
        Assert.Equal("Sword Shield - -", Worn(hero));
        // Both ways must end alike. One by one, the sword comes off while the shield is still
        // locked, and the shield has to follow when its own part is unlocked.
        if (all)
            hero.Equipment.LockAll(false);
        else
            foreach (var part in new[] { RightHand, LeftHand })
                hero.Equipment.Lock(part, false);
        Assert.Equal("- - - -", Worn(hero));
        Assert.Equal((1, 1), (hero.Inventory.Weapons.GetCount(Sword), hero.Inventory.Weapons.GetCount(Shield)));
    }

    /// <summary>The hero loses one hand while the sword that fills both is locked.</summary>
    [Theory]
    [InlineData(RightHand), InlineData(LeftHand)]
    public void ATwoHandedSwordOfAHeroWithOneHandComesOffWhenItIsUnlocked(int lost)
    {
        using var world = Start();
        var hero = Make();
        // The sword sits in the right hand and covers the left one, so the two cases block its own
        // part and the linked part.
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Odachi));
        hero.Equipment.LockAll(true);
        hero.Equipment.AddBlockedEquipmentPart(lost);
        hero.Equipment.LockAll(false);
        Assert.Equal("- - - -", Worn(hero));
    }

    private static StatusRequirement Needs(BaseStatusRequirement status) => new() { requirementType = StatusRequirementType.Status, status = status };

    /// <summary>
    /// With levels at 0, 10, 20 and 50 points, 25 points lead to level 3. Each level adds its bonus
    /// of 1 to the earlier ones, so the strength of 50 becomes 51 at level 1 and 53 at level 3.
    /// </summary>
    [Fact]
    public void AWornSwordGainsAllExperienceOnce()
    {
        using var world = Start(weapons =>
        {
            (weapons[Sword].lvlType, weapons[Sword].expID) = (LevelUpType.Auto, Experience);
            weapons[Sword].level = [Level(0), Level(10), Level(20), Level(50)];
            // This requirement holds throughout the test. It ties the sword to the experience a
            // second time, and the points must still count once.
            weapons[Sword].equipRequirements = new()
            {
                autoUnequip = true, statusRequirement = [Needs(new() { statusNeeded = StatusNeeded.StatusValue, selectionID = Experience, comparison = ValueCheck.NotEqual, value = -1 })],
            };
        });
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        Assert.Equal(51, Strong(hero));
        hero.Status[Experience].AddValue(25);
        var sword = hero.Equipment[RightHand].Equipment!;
        Assert.Equal((3, 25), (sword.Level, sword.LevelPoints));
        Assert.Equal(53, Strong(hero));
        hero.Equipment.Unequip(RightHand, null, reset: true);
        // Level 9 lies beyond the four defined levels, so the piece gets four bonuses: 50 + 4 =
        // 54.
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword, level: 9));
        Assert.Equal(54, Strong(hero));

        // Minimum and maximum are equal, so the random bonus is exactly 1.
        static EquipmentLevel Level(int points) => new() { lvlPoints = points, randomSVBonus = [new() { statusID = Strength, bonus = new() { min = 1, max = 1 } }] };
    }

    /// <summary>
    /// Recalculates the status first, so that the result includes the bonuses of what is worn now.
    /// Without equipment it is 50.
    /// </summary>
    private static int Strong(Combatant hero)
    {
        hero.Status.ResetStatus(false);
        return hero.Status[Strength].GetValue();
    }

    /// <summary>
    /// At the durability 0, the type decides whether the sword stays on, returns to the bag or is
    /// gone from both places.
    /// </summary>
    [Theory]
    [InlineData(EquipmentDurabilityType.NoBonuses, "Sword - - -", 0)]
    [InlineData(EquipmentDurabilityType.Unequip, "- - - -", 1)]
    [InlineData(EquipmentDurabilityType.Destroy, "- - - -", 0)]
    public void AWornOutSwordIsKeptTakenOffOrDestroyed(EquipmentDurabilityType type, string worn, int inBag)
    {
        using var world = Start(weapons => weapons[Sword].level =
            [new() { useDurability = true, maxDurability = new(50), durabilityType = type }]);
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        var sword = hero.Equipment[RightHand].Equipment!;
        sword.ChangeDurability(hero, 20, SimpleOperator.Sub);
        Assert.Equal(30, sword.Durability);
        // The durability stops at 0 and doesn't become negative.
        sword.ChangeDurability(hero, -5, SimpleOperator.Set);
        Assert.Equal((0f, worn, inBag), (sword.Durability, Worn(hero), hero.Inventory.Weapons.GetCount(Sword)));
        Assert.Equal(type == EquipmentDurabilityType.NoBonuses, sword.CanEquip(hero));
    }

    /// <summary>
    /// Both swords lend the same ability. In the second round just the left one is worn, so taking
    /// off the first mustn't end what the other still lends.
    /// </summary>
    [Fact]
    public void OfTwoEqualSwordsTheRemainingOneStillLendsTheirAbility()
    {
        using var world = Start(weapons => weapons[Sword].level = [new() { equipmentAbility = [new() { abilityID = 1 }] }], abilities: () => [new("Strike"), new("Whirl")]);
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        PutOn(hero, LeftHand, Give(hero, EquipSet.Weapon, Sword));
        foreach (var part in new[] { RightHand, LeftHand })
        {
            Assert.NotNull(Lent(hero));
            hero.Equipment.Unequip(part, hero.Inventory, reset: true);
        }
        Assert.Null(Lent(hero));
    }

    /// <summary>
    /// Looks up the ability by its entry in the definition and not by a piece, so equal swords give
    /// the same result.
    /// </summary>
    private static EquipAbilityShortcut? Lent(Combatant hero) =>
        hero.Abilities.GetEquipmentAbility(Tarv.Weapons.Get(Sword).level[0].equipmentAbility[0]);

    [Fact]
    public void AnAbilityLearnedFromASwordStaysWithItsWearer()
    {
        using var world = Start(weapons => weapons[Sword].level =
            [new() { equipmentAbility = [new() { abilityID = 1, learnType = LevelUpType.Spend, expID = Experience, learnPoints = 10 }] }],
            abilities: () => [new("Strike"), new("Whirl")]);
        var hero = Make();
        hero.Status[Experience].AddValue(30);
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        var lent = Lent(hero)!;
        // Learning costs 10 points. The first call brings 4, and spending pays the missing 6 from
        // the hero's experience: 30 - 6 = 24. The hero then knows the ability himself, so it is no
        // longer lent.
        lent.CheckLevelUp(hero, 4);
        lent.SpendExperience(hero);
        Assert.Equal(24, hero.Status[Experience].GetValue());
        Assert.True(hero.Abilities.HasLearned(1, 1));
        Assert.Null(Lent(hero));
    }

    [Fact]
    public void ThePreviewOfAPieceMatchesItsRealEffect()
    {
        using var world = Start(weapons =>
        {
            // The bonuses differ enough for a sum to show which pieces it contains: two swords
            // give 6, a sword and the shield 103.
            foreach (var (id, bonus) in new[] { (Sword, 3), (Odachi, 10), (Shield, 100) })
                weapons[id].level = [new() { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Strength, bonus = bonus }] } } }];
        });
        var hero = Make();
        // The second sword goes into the free hand.
        foreach (var (part, id) in new[] { (-1, Sword), (-1, Sword), (LeftHand, Shield), (-1, Odachi), (LeftHand, Sword) })
        {
            var piece = Give(hero, EquipSet.Weapon, id);
            // The preview has to be read before the piece is put on. The rounds fill free hands,
            // replace one piece, push out two pieces for the odachi and finally replace the odachi
            // by a sword in the left hand.
            var foreseen = hero.Status.GetStatusChanges(hero.Equipment.GetFakeEquip(part, piece)).statusValue[Strength];
            PutOn(hero, part, piece);
            Assert.Equal(foreseen, hero.Status.GetStatusChanges(null).statusValue[Strength]);
        }
        // The sword only moves from the left hand to the right one, so its bonus isn't added a second time.
        Assert.Equal(3, hero.Status.GetStatusChanges(hero.Equipment.GetFakeEquip(RightHand, hero.Equipment[LeftHand].Equipment)).statusValue[Strength]);
        Tarv.Game.ActiveGroup.Join(hero);
        // In the preview the shield replaces the sword, 50 + 100 = 150, while the real strength
        // stays at 50 + 3 = 53.
        Tarv.GUI.PreviewShortcut = new(hero, new EquipPartWrapperShortcut(LeftHand, Give(hero, EquipSet.Weapon, Shield)));
        Assert.Equal((150, 53), (hero.Status[Strength].GetPreviewValue(false), Strong(hero)));
        Tarv.GUI.PreviewShortcut = null;
        Assert.Equal(53, hero.Status[Strength].GetPreviewValue(false));
        // An empty shortcut previews taking off what the part holds.
        var without = hero.Status.GetStatusChanges(hero.Equipment.GetFakeEquip(LeftHand, new())).statusValue[Strength];
        hero.Equipment.Unequip(LeftHand, hero.Inventory, reset: true);
        Assert.Equal(without, hero.Status.GetStatusChanges(null).statusValue[Strength]);
    }

    [Fact]
    public void APieceIsShownWhereItsLevelSays()
    {
        using var world = Start(weapons =>
        {
            // This runs inside Start, before the variable world is assigned, so it uses
            // World.Current.
            var blade = World.Current.Add("Blade");
            (weapons[Sword].viewerPrefab, weapons[Sword].viewerPosOff, weapons[Sword].viewerRotOff) = (blade, new(0, 1, 0), new(0, 90, 0));
            // The first level uses the weapon's prefab and offsets. The second has its own, which
            // replace them: without a position offset, its viewer isn't raised by 1.
            weapons[Sword].level = [new(), new() { ownViewerPrefab = true, viewerPrefab = blade, viewerName = "Great blade", viewerRotOff = new(0, 30, 0), viewerLocalRotation = true }];
        });
        var hand = world.Add("Hand").Transform;
        (hand.Position, hand.EulerAngles) = (new(5, 0, 0), new(0, 90, 0));
        var first = new EquipShortcut(EquipSet.Weapon, Sword, 1, 1).GetViewerPrefabInstance(hand, false)!.Transform;
        var second = new EquipShortcut(EquipSet.Weapon, Sword, 2, 1).GetViewerPrefabInstance(hand, false)!.Transform;
        // The hand's 90 degrees and the weapon's 90 make 180. The same turn may come out as -180,
        // hence the absolute value.
        Assert.Equal((hand, 180f, 5f, 1f), (first.Parent, MathF.Round(MathF.Abs(first.EulerAngles.Y)), MathF.Round(first.Position.X), first.Position.Y));
        Assert.Equal(("Great blade", 30f, 0f), (second.WorldObject.Name, MathF.Round(second.LocalEulerAngles.Y), second.Position.Y));
    }

    [Fact]
    public void ASavedPieceIsRestoredUnchanged()
    {
        using var world = Start(weapons => weapons[Sword].level =
        [
            new() { randomSVBonus = [new() { statusID = Strength, bonus = new() { min = 1, max = 1000 } }], useDurability = true, autoInitDurability = true, maxDurability = new(50) },
        ]);
        var sword = new EquipShortcut(EquipSet.Weapon, Sword, 1, 3);
        sword.ChangeDurability(Make(), 10, SimpleOperator.Sub);
        var copy = new EquipShortcut();
        copy.LoadGame(sword.SaveGame());
        Assert.True(copy.IsEqual(sword));
        Assert.Equal((40f, 3), (copy.Durability, copy.Quantity));
        // A difference of 1 in a bonus makes two pieces unequal. Split then takes 1 of the 3 and
        // leaves 2.
        copy.ChangeStatusValueBonus(Strength, 1, SimpleOperator.Add);
        Assert.False(copy.IsEqual(sword));
        Assert.Equal((1, 2), (copy.Split(1).Quantity, copy.Quantity));
    }

    /// <summary>
    /// The quantity All applies to the dropped piece, not to all the hero's swords, so the spare
    /// one stays in the bag. The hand must be empty afterwards, or the sword would exist twice.
    /// </summary>
    [Fact]
    public void AWornSwordPutIntoABoxIsTakenOff()
    {
        using var world = Start(inventory: settings =>
            (settings.itemBoxCollection.receiveDrops, settings.itemBoxCollection.dropQuantity) = (true, new() { type = QuantityType.All }));
        var (hero, box, dialogue) = (Make(), world.Add().Add<ItemTests.Find>(), Tarv.InventorySettings.itemBoxCollection);
        Tarv.Game.ActiveGroup.Join(hero);
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        Give(hero, EquipSet.Weapon, Sword);
        var worn = hero.Equipment[RightHand].Equipment!;
        dialogue.Show(box);
        dialogue.ChoiceDropped(0, Tarv.GUI.Focus!, new(null, worn, hero));
        Assert.Equal([worn], box.ItemList);
        Assert.Equal(("- - - -", 1), (Worn(hero), hero.Inventory.Weapons.GetCount(Sword)));
    }

    /// <summary>
    /// While worn, the sword's list replaces the hero's own attacks. Its last entry names no
    /// ability and so means 0, the strike.
    /// </summary>
    [Fact]
    public void ASwordHasItsOwnComboWhileItIsWorn()
    {
        using var world = Start(weapons => (weapons[Sword].ownAttack, weapons[Sword].baseAttack) = (true, [new() { id = 1 }, new() { id = 1 }, new()]),
            abilities: () => [new("Strike"), new("Whirl")]);
        var hero = Make();
        PutOn(hero, RightHand, Give(hero, EquipSet.Weapon, Sword));
        Assert.Equal([1, 1, 0], Enumerable.Range(0, 3).Select(i => hero.Abilities.GetBaseAttack(i)!.ID));
        hero.Equipment.Unequip(RightHand, hero.Inventory, reset: true);
        Assert.Equal(0, hero.Abilities.GetBaseAttack(0)!.ID);
    }

    /// <summary>
    /// The effect and the ability share a number. Level 1 passes 0, so it gives the effect A
    /// directly and, through ability 0, the effect C.
    /// </summary>
    private static EquipmentLevel Glowing(int effectID, int points = 0) => new()
    {
        lvlPoints = points, useDurability = true, maxDurability = new(50),
        autoEffects = new() { effect = [new() { effectID = effectID, effectCast = EffectCast.Add }] },
        equipmentAbility = [new() { abilityID = effectID }],
        bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Strength, bonus = 7 }] } },
    };

    /// <summary>
    /// The passive effect comes two places after the ability's number, so it can't be confused with
    /// the sword's direct effects A and B.
    /// </summary>
    private static Ability Blazing(int effectID) => new("Blaze")
    {
        useableIn = UseableIn.None, level = [new() { passive = new() { autoEffects = new() { effect = [new() { effectID = effectID + 2, effectCast = EffectCast.Add }] } } }],
    };

    /// <summary>
    /// The sword gives some bonuses directly, and others through a passive ability that its wearer gets.
    /// Both are different at each of its two levels.
    /// </summary>
    [Fact]
    public void ASwordGivesTheBonusesOfItsLevelWhileWornAndWhole()
    {
        using var world = new Fighters
        {
            Parts = () => [new("Right hand")],
            Effects = () => [new("A"), new("B"), new("C"), new("D")],
            Abilities = () => [Blazing(0), Blazing(1)],
            Weapons = () => [new("Sword") { equipPart = [true], lvlType = LevelUpType.Spend, level = [Glowing(0), Glowing(1, points: 10)] }],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
        }.Start();
        var (hero, sword) = (Make(), new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        hero.Inventory.AddWhole(sword);
        PutOn(hero, RightHand, sword);
        Assert.Equal(("AC", 57), Given());
        // 10 points reach level 2, so AC has to give way to BD. The strength stays 57, because
        // both levels add 7.
        sword.CheckLevelUp(hero, 10);
        Assert.Equal(("BD", 57), Given());
        // At 0 the sword gives nothing. Repairing it by 10 or resetting it must bring back the
        // bonuses of level 2, not of level 1.
        sword.ChangeDurability(hero, 50, SimpleOperator.Sub);
        Assert.Equal(("", 50), Given());
        sword.ChangeDurability(hero, 10, SimpleOperator.Add);
        Assert.Equal(("BD", 57), Given());
        sword.ChangeDurability(hero, 50, SimpleOperator.Sub);
        sword.ResetDurability(hero);
        Assert.Equal(("BD", 57), Given());
        hero.Equipment.Unequip(RightHand, hero.Inventory, reset: true);
        Assert.Equal(("", 50), Given());

        (string, int) Given()
        {
            // The tick updates the effects before they are read, without letting time pass.
            hero.Tick(0, 0);
            return (string.Concat(hero.Status.Effects.Select(effect => effect.GetName())), hero.Status[Strength].GetValue());
        }
    }

    /// <summary>
    /// The ring requires a companion in the group or an item in the group's inventory, depending on
    /// <paramref name="needed"/>. A wearer who leaves the group loses both.
    /// </summary>
    [Theory]
    [InlineData(StatusNeeded.Combatant)]
    [InlineData(StatusNeeded.Inventory)]
    public void ARingComesOffWhenItsWearerLeavesWhatItNeeds(StatusNeeded needed)
    {
        using var world = new Fighters
        {
            Items = () => [new("Charm")],
            Parts = () => [new("Finger")],
            Armors = () =>
            [
                new("Ring")
                {
                    equipPart = [true],
                    equipRequirements = new() { autoUnequip = true, statusRequirement = [Needs(new() { statusNeeded = needed, combatantScope = MenuCombatantScope.Group, itemCheck = new() { quantity = 1 } })] },
                },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true], armor = [true] },
            Others = () => [new("Friend")],
        }.Start();
        var party = Tarv.Game.ActiveGroup;
        var (hero, friend) = (Make(party), Tarv.Combatants.Create(1, party)!);
        friend.Init();
        // The hero adds the charm, but the friend's ring finds it too, because the group shares
        // its inventory.
        hero.Inventory.Add(new ItemShortcut(0, 1));
        Assert.True(PutOn(friend, 0, Give(friend, EquipSet.Armor, 0)));
        // Leaving the group must trigger the check, although nothing about the friend's equipment
        // has changed.
        new Group(1).Join(friend);
        Assert.Empty(friend.Equipment.GetWorn(-1));
    }

    /// <summary>
    /// Putting on the shield breaks the shield's own requirements: it replaces the sword that gives the
    /// required effect, or lowers the required strength.
    /// </summary>
    [Theory]
    [InlineData(StatusNeeded.StatusEffect)]
    [InlineData(StatusNeeded.StatusValue)]
    public void AShieldThatMakesItsWearerUnfitIsTakenOffAgain(StatusNeeded needed)
    {
        using var world = new Fighters
        {
            Parts = () => [new("Left hand")],
            Effects = () =>
            [
                new("Glow"), new("Burden") { condition = [new() { statusID = Strength, value = new(-5), setter = ValueSetter.Value }] }, new("Cold"),
            ],
            Weapons = () =>
            [
                new("Sword") { equipPart = [true], level = [new() { autoEffects = Gives(0) }] },
                new("Shield")
                {
                    equipPart = [true], level = [new() { autoEffects = Gives(1, 2) }],
                    equipRequirements = new() { autoUnequip = true, statusRequirement = [Needs(new() { statusNeeded = needed, applied = true, value = 50 })] },
                },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true, true] },
        }.Start();
        // The shield needs either the strength of 50, which its Burden lowers to 45, or the effect
        // 0, Glow, which goes away with the sword.
        Tarv.Weapons.Get(1).equipRequirements.statusRequirement[0].status!.selectionID = needed == StatusNeeded.StatusValue ? Strength : 0;
        var hero = Make();
        PutOn(hero, 0, Give(hero, EquipSet.Weapon, 0));
        // The sword has already made room when the shield proves unfit, and it isn't put back on.
        // Both end in the bag, and the shield's effects must be gone, which restores the strength
        // to 50.
        Assert.False(PutOn(hero, 0, Give(hero, EquipSet.Weapon, 1)));
        hero.Tick(0, 0);
        Assert.Equal((2, 0, 50),
            (hero.Inventory.GetContent(addMoney: false, addItems: false, addArmors: false).Count, hero.Status.Effects.Count, hero.Status[Strength].GetValue()));

        static AutoEffects Gives(params int[] effects) => new() { effect = [.. effects.Select(id => new StatusEffectCast { effectID = id, effectCast = EffectCast.Add })] };
    }

    [Theory]
    [InlineData(3, "Sword - - -"), InlineData(4, "Odachi ^ - -"), InlineData(7, "- - - -")]
    public void ANewCombatantWearsTheEquipmentForItsLevel(int level, string expected)
    {
        using var world = Start();
        // Both ends of a range are included: level 3 still gets the sword and level 4 the odachi.
        // Level 7 is beyond both ranges and gets nothing.
        Tarv.Combatants.Get(0).startEquipment = [Outfit(1, 3, Sword), Outfit(4, 6, Odachi)];
        var hero = Tarv.Combatants.Create(0, null)!;
        hero.Init(level, 1, 0, useStartInventory: false, useStartEquipment: true, useInitEvent: false);
        Assert.Equal(expected, Worn(hero));

        // There is one entry for each part. The empty one for the left hand mustn't push out the
        // odachi, which covers that hand too.
        static StartEquipment Outfit(int from, int to, int weapon) =>
            new() { startLevel = from, maxLevel = to, equipment = [new() { type = EquipSet.Weapon, equipID = weapon }, new(), new(), new()] };
    }

    [Fact]
    public void WornOutEquipmentHasNoAttackOrDefenceEffects()
    {
        StatusEffectCast poison = new() { effectCast = EffectCast.Add };
        using var world = new Fighters
        {
            Parts = () => [new("Right hand")],
            Weapons = () => [new("Sword") { equipPart = [true], level = [new() { useDurability = true, maxDurability = new(50), autoEffects = new() { attackEffect = [poison], defenceEffect = [poison] } }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
        }.Start();
        var (hero, sword) = (Make(), new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        hero.Equipment.Equip(RightHand, sword, null);
        for (var i = 0; i < 2; i++)
        {
            // Each round needs new opponents, or the effects from the first would still be set in
            // the second. The sword is whole in the first round, and 50 points of damage then wear
            // it out for the second.
            var (struck, striking) = (Make(), Make());
            hero.UseAttackEffects(struck);
            hero.UseDefenceEffects(striking);
            Assert.Equal((i == 0, i == 0), (struck.Status.IsEffectSet(0), striking.Status.IsEffectSet(0)));
            sword.ChangeDurability(hero, 50, SimpleOperator.Sub);
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void PiecesOfOneKindOnlyStackWithEqualRandomBonuses(bool isAttack)
    {
        using var world = Start(inventory: settings => settings.weaponAddType = InventoryAddType.AutoStack);
        var (hero, level) = (Make(), Tarv.Weapons.Get(Sword).level[0]);
        Give(hero, EquipSet.Weapon, Sword);
        // A piece gets its random bonus from the definition that applies when it is created. The
        // sword without a bonus stacks with the one that has 0, the two with 5 stack, and the 9
        // stays alone, which gives 2, 2 and 1.
        foreach (var bonus in new float[] { 0, 5, 5, 9 })
        {
            if (isAttack)
                level.randomAtkAttrBonus = [new() { bonus = new() { min = bonus, max = bonus } }];
            else
                level.randomDefAttrBonus = [new() { bonus = new() { min = bonus, max = bonus } }];
            Give(hero, EquipSet.Weapon, Sword);
        }
        var bag = new List<IShortcut>();
        hero.Inventory.Weapons.GetContent(-1, false, bag);
        Assert.Equal([2, 2, 1], bag.Select(piece => piece.Quantity));
    }
}
