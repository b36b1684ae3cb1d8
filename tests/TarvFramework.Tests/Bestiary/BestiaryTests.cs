/*
 * Checks the bestiary, the record of what the player has learnt about enemies, by driving its
 * handler as a running game would. xUnit builds the class anew for each test case, so the
 * constructor starts a fresh world with a hero and one enemy, and Dispose ends it. Tests reach the
 * handler and its settings through the static Tarv state, which is why they change a setting or
 * the project's data before the call that should obey it. Most then fetch the enemy's entry and
 * read its Status, where knowledge is held as flags by attribute and value. Saving, menus and
 * event steps are tested against the same handler.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests.Quests;

public sealed class BestiaryTests : IDisposable
{
    /// <summary>
    /// Positions in the value list of "Element", the only attack attribute at the start. The
    /// attribute itself has index 0, so AttackAttribute[0][Ice] is the flag of its second value.
    /// </summary>
    private const int Fire = 0, Ice = 1;

    private readonly World world;
    private readonly Combatant enemy;

    public BestiaryTests()
    {
        // Each attribute gets two values, so an entry can be partly known. The areas form a small
        // tree: Plain keeps the default type, Land, while Grove has type 1, Forest, which is a
        // subtype found below Land.
        world = new Fighters
        {
            AttackAttributes = section => section.data = [new("Element") { attribute = [new(), new()] }],
            DefenceAttributes = section => section.data = [new("Size") { attribute = [new(), new()] }],
            More = project => project
                .With<GameSettings>(settings => settings.bestiary.useBestiary = true)
                .With<AreaTypesSettings>(section => section.data = [new("Land"), new("Forest") { isSubType = true }])
                .With<AreasSettings>(section => section.data = [new("Plain"), new("Grove") { typeID = 1 }]),
        }.Start();
        // The first combatant joins the player's group and serves the tests as its Leader. The
        // enemy needs a group of its own, because the player's own fighters get no entry.
        Make(Tarv.Game.ActiveGroup);
        enemy = Make(new Group(1));
    }

    public void Dispose() => world.Dispose();

    private static BestiaryHandler Bestiary => Tarv.Game.Bestiary;

    private static BestiarySettings Settings => Tarv.GameSettings.bestiary;

    /// <summary>Makes a change, and returns how often displays were notified of it.</summary>
    private static int CountNotifications(Action change)
    {
        var notifications = 0;
        // Delivers changes that are still pending from earlier calls, so that the counter sees
        // only what the given change causes.
        Bestiary.FireChanged();
        // The handler stays subscribed after the method returns. Each call has its own counter, so
        // a later call can't disturb an earlier result.
        Bestiary.Changed += () => notifications++;
        change();
        // Changes are gathered and reported here, not at once. If nothing changed, this call
        // notifies nobody and the count stays 0.
        Bestiary.FireChanged();
        return notifications;
    }

    [Fact]
    public void KnowledgeGrowsUntilNothingIsUnknown()
    {
        Bestiary.Encounter(enemy);
        var entry = Bestiary.GetEntry(enemy)!;
        var known = entry.Status!;
        // With the settings left as they are, one encounter reveals status values, equipment and
        // which defence attribute applies, but no single attribute value.
        Assert.True(known is { StatusValues: true, Equipment: true } && known.DefAttrID[0]);
        Assert.Equal((false, false), (known.AttackAttribute[0][Fire], known.DefenceAttribute[0][0]));

        Bestiary.Attack(enemy);
        Bestiary.SetAttackAttribute(enemy, 0, Ice);
        // Index 7 exists neither among the values nor, in the next call, among the attributes.
        // Both calls must be ignored without throwing.
        Bestiary.SetAttackAttribute(enemy, 0, 7);
        Bestiary.SetAttackAttribute(enemy, 7, 0);
        Assert.Equal((false, true), (known.AttackAttribute[0][Fire], known.AttackAttribute[0][Ice]));
        Bestiary.SetAttackAttribute(enemy, 0, Fire);
        Bestiary.SetDefenceAttribute(enemy, 0, 0);
        // Three of the four attribute values are known here: Ice, Fire and the first size. The
        // entry becomes complete only with the last one.
        Assert.False(entry.IsComplete);
        Bestiary.SetDefenceAttribute(enemy, 0, 1);
        Assert.True(Bestiary.IsComplete(enemy));
        // A kill has nothing left to teach about a complete entry and so notifies nobody, whereas
        // another encounter still counts as a change.
        Assert.Equal(0, CountNotifications(() => Bestiary.Killed(enemy)));
        Assert.Equal(1, CountNotifications(() => Bestiary.Encounter(enemy)));
    }

    [Fact]
    public void AnAttackTeachesAttributesButItsPreviewDoesNot()
    {
        Bestiary.Encounter(enemy);
        var (hero, known) = (Tarv.Game.ActiveGroup.Leader!, Bestiary.GetEntry(enemy)!.Status!);
        // Takes 1 from health and sets the attack's element to Fire, so a real use shows the
        // player how the enemy reacts to Fire.
        var burn = new ValueChange { statusID = Fighters.Health, simpleOperator = SimpleOperator.Sub, value = 1, useAttributeChanges = true };
        burn.attributeChanges = new() { attackAttribute = [new() { setAttribute = true, attribute = Fire }] };
        // Both calls only calculate. They must come before ChangeValue: once Fire is known, nobody
        // could tell whether a preview had taught it.
        burn.GetChange(hero, enemy, 1, 1, null, null);
        burn.GetDisplayChangeMax(hero, enemy, 1, 1, null, null);
        Assert.False(known.AttackAttribute[0][Fire]);
        burn.ChangeValue(hero, enemy);
        Assert.True(known.AttackAttribute[0][Fire]);
    }

    [Theory]
    [InlineData(BestiaryLearnType.Encounter)]
    [InlineData(BestiaryLearnType.Death)]
    public void EverythingIsLearntAtOnceOnTheChosenOccasion(BestiaryLearnType occasion)
    {
        // All five kinds of knowledge wait for the same occasion, so a single event has to fill
        // the whole entry.
        Settings.statusValues = occasion;
        Settings.equipment = occasion;
        Settings.attackAttributes = occasion;
        Settings.defenceAttributes = occasion;
        Settings.defenceAttributeIDs = occasion;
        // These calls are enough to create the entry but not to teach anything: Fire stays unknown
        // even though it is named here, because attack attributes are now learnt on another
        // occasion.
        Bestiary.Attack(enemy);
        Bestiary.AttackedBy(enemy);
        Bestiary.SetAttackAttribute(enemy, 0, Fire);
        Assert.Equal((true, false), (Bestiary.IsKnown(enemy), Bestiary.GetEntry(enemy)!.Status!.AttackAttribute[0][Fire]));
        if (occasion == BestiaryLearnType.Death)
            Bestiary.Killed(enemy);
        else
            Bestiary.Encounter(enemy);
        Assert.True(Bestiary.IsComplete(enemy));
    }

    [Fact]
    public void KindsThatAreNewerThanTheSavedGameCanStillBeLearnt()
    {
        Bestiary.Encounter(enemy);
        Bestiary.SetAttackAttribute(enemy, 0, Ice);
        var saved = Bestiary.GetEntry(enemy)!.Status!.SaveGame();
        // The saved status has flags for two values, and the project now has three. The status
        // must take its size from the project and copy the old flags by position, which gives
        // false, true, false.
        Tarv.AttackAttributes.data[0].attribute = [new(), new(), new()];

        var known = new BestiaryStatus(saved);

        Assert.Equal((false, true), (known.AttackAttribute[0][Fire], known.AttackAttribute[0][Ice]));
        // Index 2 has no place in an array of the saved length, so this succeeds only if the array
        // has grown.
        Assert.True(known.SetAttackAttribute(0, 2, value: true));
    }

    [Fact]
    public void SomeCombatantsNeverGetAnEntry()
    {
        Bestiary.Encounter(Tarv.Game.ActiveGroup.Leader!);
        enemy.Setting.noBestiaryEntry = true;
        Bestiary.Encounter(enemy);
        // The two overrides are separate: ignoring notScanable doesn't lift noBestiaryEntry, so
        // the bestiary stays empty.
        Bestiary.SetComplete(enemy, [], ignoreNotScanable: true);
        Bestiary.AddBlank(enemy, []);
        Assert.True(Bestiary.IsEmpty);
        // The third argument lifts noBestiaryEntry, and the call that did nothing before now adds
        // the entry.
        Bestiary.AddBlank(enemy, [], true);
        Assert.Equal(1, Bestiary.Count);
        // With the bestiary switched off, neither removal nor completion has an effect, even with
        // both overrides. The entry from before stays and remains incomplete.
        Settings.useBestiary = false;
        Bestiary.Remove(enemy);
        Bestiary.SetComplete(enemy, [], ignoreNotScanable: true, ignoreNoEntry: true);
        Assert.Equal((1, false), (Bestiary.Count, Bestiary.IsComplete(enemy)));
    }

    [Fact]
    public void CombatantsWhoCannotBeScannedStayUnknown()
    {
        enemy.Setting.notScanable = true;
        Bestiary.Encounter(enemy);
        Bestiary.SetAttackAttribute(enemy, 0, Fire);
        Bestiary.SetComplete(enemy, [0]);
        var entry = Bestiary.GetEntry(enemy)!;
        // The enemy does get an entry, but one without knowledge, and it isn't listed under area 0
        // either. One true operand is enough to fail the assertion.
        Assert.False(entry.Status!.StatusValues || entry.Status.AttackAttribute[0][Fire] || Bestiary.GetEntriesByArea(0).Count > 0);
        Bestiary.SetComplete(enemy, [0], ignoreNotScanable: true);
        Assert.Equal([entry], Bestiary.GetEntriesByArea(0));
        Assert.True(entry.IsComplete);
    }

    [Theory]
    [InlineData(false, "0", 1)]
    [InlineData(true, "0-0-9-1", 9)]
    public void LevelsHaveSeparateEntriesIfTheGameWantsThat(bool separation, string name, int level)
    {
        Settings.separation = separation;
        // The same combatant is met at level 5 and then at level 9. Separate levels give two
        // entries, a shared entry gives one. The enemy ends at level 9, so GetEntry below looks
        // for that level.
        foreach (var at in new[] { 5, 9 })
        {
            enemy.Init(at, 1, 0, useStartInventory: false, useStartEquipment: false, useInitEvent: false);
            Bestiary.Encounter(enemy);
        }
        var saved = Bestiary.SaveGame();
        Assert.Equal(separation ? 2 : 1, Bestiary.Count);
        // An entry is saved under a name made from what tells entries apart. With separation the
        // name includes the level, here 9.
        Assert.True(saved.Contains<DataObject>(name));
        // The combatant shown for an entry has the level of that entry, 9, or level 1 if all
        // levels share it. Its Bestiary must lead back to the same entry.
        var shown = Bestiary.GetEntry(enemy)!.GetCombatant()!;
        Assert.Equal((level, Bestiary.GetEntry(enemy)), (shown.Level, shown.Bestiary));
        // A game that separates entries differently can't use the saved ones.
        Settings.separation = !separation;
        Bestiary.LoadGame(saved);
        Assert.True(Bestiary.IsEmpty);
    }

    [Fact]
    public void ASavedGameKeepsTheBestiary()
    {
        Bestiary.AddBlank(enemy, [0, 1]);
        Bestiary.SetAttackAttribute(enemy, 0, Ice);
        var saved = Bestiary.SaveGame();
        // Empties the bestiary, so whatever is found after loading must come from the saved data.
        Bestiary.Clear();
        // The project has grown since the game was saved.
        Tarv.AttackAttributes.data = [.. Tarv.AttackAttributes.data, new("Edge")];
        Tarv.AttackAttributes.data[0].attribute = [new(), new(), new()];
        Bestiary.LoadGame(saved);
        var entry = Bestiary.GetEntry(enemy)!;
        var known = entry.Status!.AttackAttribute;
        // One attribute with two flags was saved. After loading there are two attributes, the
        // first with three flags: Ice is kept and the added value is unknown.
        Assert.Equal((2, false, true, false), (known.Length, known[0][Fire], known[0][Ice], known[0][2]));
        Assert.Equal([0, 1], Bestiary.GetAreas());

        Bestiary.SetComplete(enemy, []);
        Bestiary.LoadGame(Bestiary.SaveGame());
        Assert.True(Bestiary.IsComplete(enemy));
    }

    [Theory]
    [InlineData(MarkNewContentType.None, false, false, false)]
    [InlineData(MarkNewContentType.FirstAdd, true, false, false)]
    [InlineData(MarkNewContentType.EachAdd, true, true, false)]
    [InlineData(MarkNewContentType.EachChange, true, true, true)]
    public void EntriesAreMarkedAsNewByTheChosenRule(MarkNewContentType rule, bool whenAdded, bool whenMetElsewhere, bool whenScanned)
    {
        Tarv.InventorySettings.markNewContent.markNewContent.markType = rule;
        Bestiary.AddBlank(enemy, [0]);
        var entry = Bestiary.GetEntry(enemy)!;
        Assert.Equal((whenAdded, whenAdded), (entry.IsNewContent, Bestiary.HasCombatantType(checkParent: false, 0, checkNewContent: true)));
        // Looking at the entry isn't enough. It stays new until the player has also looked at the areas where the enemy was met.
        entry.IsNewContent = false;
        Assert.Equal(whenAdded, entry.IsNewContent);
        Look();
        // Encounters now teach nothing about these three, so the next one can mark the entry only
        // through the meeting itself. This keeps EachAdd and EachChange apart.
        Settings.statusValues = Settings.equipment = Settings.defenceAttributeIDs = BestiaryLearnType.None;
        Bestiary.Encounter(enemy);
        Assert.Equal(whenMetElsewhere, entry.IsNewContent);
        Look();
        // Completing adds knowledge but no new meeting, so only EachChange marks the entry again.
        Bestiary.SetComplete(enemy, []);
        Assert.Equal((whenScanned, whenScanned), (entry.IsNewContent, Bestiary.HasCombatantType(checkParent: false, 0, checkNewContent: true)));

        void Look()
        {
            // Removes the marks of the areas; the next line removes that of the entry itself. Both
            // are needed, as the assertion before the first Look shows.
            entry.UnmarkID(-1);
            entry.IsNewContent = false;
            Assert.False(entry.IsNewContent);
        }
    }

    [Fact]
    public void MenusFindEntriesByAreaAndType()
    {
        // The enemy was also met outside all areas.
        Bestiary.AddBlank(enemy, [-1, 1]);
        var entry = Bestiary.GetEntry(enemy)!;
        Assert.Equal([entry], Bestiary.GetEntriesByArea(1));
        Assert.Empty(Bestiary.GetEntriesByArea(0));
        Assert.Equal([entry], Bestiary.GetEntriesByType(checkParent: false, 0));
        // The enemy was met in Grove, whose type is Forest, yet the top level lists Land: a parent
        // type is listed if one of its subtypes has an entry. Forest itself appears one level
        // down.
        Assert.Equal([0], Bestiary.GetAreaTypes(-1));
        Assert.Equal([1], Bestiary.GetAreaTypes(0));
        Assert.Equal((true, false), (Bestiary.HasAreaType(checkParent: true, 0), Bestiary.HasAreaType(checkParent: false, 0)));
        Assert.Equal(["Grove"], Bestiary.GetAreasByType(checkParent: true, 0).Select(area => area.GetName()));
        Bestiary.Remove(enemy);
        // The types follow from the entries, so removing the only entry empties the list.
        Assert.Empty(Bestiary.GetAreaTypes(-1));
    }

    [Fact]
    public void EventsChangeAndCheckTheBestiary()
    {
        var other = Make(new Group(1));
        // Levels must be separate here, so that the step below, which names level 5, completes the
        // entry of the other fighter and leaves this enemy unknown.
        Settings.separation = true;
        other.Init(5, 1, 0, useStartInventory: false, useStartEquipment: false, useInitEvent: false);
        List<Combatant> both = [enemy, other];
        Run(new AddToBestiaryStep { complete = true, entry = new() { level = 5 }, currentArea = false, areaID = [1] });
        Assert.Equal((true, 1), (Bestiary.IsComplete(other), Bestiary.GetEntriesByArea(1).Count));
        // Without allCombatants, one match in the list is enough: only the other fighter is
        // complete. The next check requires both and fails, because the enemy has no entry yet.
        Assert.Equal(Success, Run(new CheckBestiaryStep { isComplete = true, useObject = true, usedObject = The("they") }, both));
        Assert.Equal(Failed, Run(new CheckBestiaryStep { useObject = true, usedObject = The("they"), allCombatants = true }, both));
        // An empty list fails even when all combatants are required, though "all of none" could be
        // taken as true.
        Assert.Equal(Failed, Run(new CheckBestiaryStep { useObject = true, usedObject = The("they"), allCombatants = true }, new List<Combatant>()));
        Run(new AddToBestiaryStep { useObject = true, usedObject = The("they") }, both);
        // The other fighter already had an entry, so adding both raises the count from 1 to 2, not
        // to 3.
        Assert.Equal(Success, Run(new CheckBestiaryCountStep { value = new(2) }));
        Run(new RemoveFromBestiaryStep { useObject = true, usedObject = The("they") }, [enemy]);
        Run(new BestiaryCountToVariableStep { key = new("known") });
        Assert.Equal((1, false), (Tarv.Game.Variables.GetFloat("known"), Bestiary.IsKnown(enemy)));
    }
}
