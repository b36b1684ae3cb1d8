/*
 * Runs event steps and inputs that read, compare, copy or select data, and checks the way they
 * take and the values they leave. A test opens a world of fighters with using, builds objects or
 * combatants in it, and hands a step to Run, whose result is Success, Failed or the number of a
 * next step. Objects are passed as a list, or as selected data under a key, which Of writes and
 * They reads. Helpers such as With and Wall use World.Current, so they may be called only while a
 * test's world is open.
 */
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.StepRun;

namespace TarvFramework.Tests;

public class VariableStepTests
{
    /// <summary>
    /// Adds one child with its own variables for each count. With(2, 3) is therefore one object
    /// with two values of "count", and With() is an object without variables.
    /// </summary>
    private static WorldObject With(params float[] counts)
    {
        var thing = World.Current.Add();
        foreach (var count in counts)
            World.Current.Add("", thing).Add<ObjectVariablesComponent>().GetHandler().Set("count", count);
        return thing;
    }

    private static VariableCondition Count(VariableValueCheck check, float value) =>
        new() { gameVariable = [new() { key = new("count"), type = GameVariableType.Float, floatCheck = check, floatValue = new(value) }] };

    [Fact]
    public void FormulasAndAIsEndAtAStepOfAnUnknownClass()
    {
        using var world = new Fighters().Start();
        var hero = Fighters.Make(Tarv.Game.ActiveGroup);
        // The null entry stands for a step whose class is unknown. The formula returns the 5 it
        // had before that step, and the AI returns no action, instead of throwing an exception.
        Assert.Equal(5, new Formula { startIndex = 0, startValue = new(5), step = [null!] }.Calculate(new(0, hero, hero)));
        Assert.Null(new BattleAI { startIndex = 0, step = [null!] }.GetAction(hero, [], []));
    }

    [Fact]
    public void ACheckNeedsAllObjectsButAForkOnlyOne()
    {
        using var world = new Fighters().Start();
        var check = new CheckGameVariableStep { origin = VariableOrigin.Object, fromObject = new(), condition = Count(VariableValueCheck.IsGreater, 1) };
        // The limit itself doesn't pass: 2, 3 and 4 are greater than 1, but the 1 in the next case
        // makes the whole check fail. An object without variables also makes it fail, and so does
        // an empty list.
        Assert.Equal(Success, Run(check, [With(2, 3), With(4)]));
        Assert.Equal(Failed, Run(check, [With(2, 3), With(1)]));
        Assert.Equal(Failed, Run(check, [With(2), With()]));
        Assert.Equal(Failed, Run(check));

        var fork = new GameVariableForkStep
        {
            origin = VariableOrigin.Object, fromObject = new(), key = new("count"),
            condition = [Branch(1, Failed), Branch(3, 3)],
        };
        // The order of the objects counts before the order of the branches. The second object's 3
        // is found first, although the first branch would match the third object's 1 and lead to
        // Failed. A lone 7 matches no branch, so the step ends with Success.
        Assert.Equal(3, Run(fork, [With(), With(7, 3), With(1)]));
        Assert.Equal(Success, Run(fork, [With(7)]));
    }

    /// <summary>
    /// The fork returns next when a variable matches value, so the tests can tell by the result
    /// which branch was taken.
    /// </summary>
    private static CheckVariableNextNode Branch(float value, int next) =>
        new() { type = GameVariableType.Float, floatValue = new(value), next = next };

    [Fact]
    public void AVariableIsCopiedFromTheFirstSourceToAllTargets()
    {
        using var world = new Fighters().Start();
        var source = new SelectedDataHandler("from", With(5));
        List<WorldObject> targets = [With(1), With(), With(2, 3)];
        var step = new VariableToVariableStep
        {
            type = GameVariableType.Float, key = new("count"), origin = VariableOrigin.Selected, selectedKey = new("from"),
            targetOrigin = VariableOrigin.Object, targetVariableObject = new(), targetKey = new("count"),
        };
        Run(step, new MoveEvent(targets) { SelectedData = source });
        // The targets were made with one, no and two sets of variables, which gives three values.
        // The copy must reach both children of the last target, not only its first.
        Assert.Equal([5f, 5, 5], OriginStores.Of(targets).Select(store => store.GetFloat("count")));

        // Without selected data, the targets' variables keep their values. If the selected data doesn't contain the
        // copied variable, the targets' variables are 0 afterwards.
        Run(step, new MoveEvent(targets));
        Assert.Equal(5, OriginStores.Of(targets)[0].GetFloat("count"));
        step.key = new("missing");
        Run(step, new MoveEvent(targets) { SelectedData = source });
        Assert.Equal(0, OriginStores.Of(targets)[0].GetFloat("count"));
    }

    [Fact]
    public void FieldsMethodsFormulasAndInventoriesFillVariables()
    {
        using var world = new Fighters { Items = () => [new("Rice"), new("Tea")] }.Start();
        var thing = world.Add("Bell");
        thing.Add<Bell>();
        // The bell is the first object here and the second one in the next line. The steps must
        // find the script by its name at either place, and pass over the object that doesn't have
        // it.
        Run(new FieldToVariableStep { functionObject = new(), name = "Bell", field = new() { fieldName = "rings" }, key = new("field") }, [thing, With()]);
        Run(new FunctionToVariableStep { functionObject = new(), name = "Bell", method = new() { functionName = "Tone" }, key = new("method") }, [With(), thing]);
        var store = Tarv.Game.Variables;
        Assert.Equal((4f, "low"), (store.GetFloat("field"), store.GetString("method")));

        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Inventory.Add(new ItemShortcut(1, 4));
        store.Set("count", 10f);
        // The hero has four pieces of item 1, and Add puts them on top of the 10 already stored:
        // 10 + 4 = 14.
        Run(new InventoryToVariableStep { usedObject = They, itemID = 1, key = new("count"), floatOperator = FormulaOperator.Add }, Of(hero));
        Assert.Equal(14, store.GetFloat("count"));
    }

    [Theory]
    [InlineData(false, false, Success, 4.5f)]
    [InlineData(true, false, Success, 9.5f)]
    [InlineData(true, true, Failed, 0)]
    public void ARayFromAnObjectCanIgnoreThatObject(bool ignoreUser, bool isAlone, int way, float z)
    {
        using var world = new Fighters().Start();
        var user = world.Add("User");
        Wall(4, user);
        if (!isAlone)
            Wall(10);
        world.Step(0.1f);
        Assert.Equal(way, Run(new RaycastToVariableStep { userObject = new(), ignoreUser = ignoreUser, originOffset = new(0, 0, 1), failSetOrigin = true, key = new("hit") }, [user]));
        // The ray starts at z = 1. With the user's own wall included, it hits that wall's near
        // side at 4.5 - 1 = 3.5. With the user ignored, it reaches the wall at 10, whose near side
        // is at 9.5. If nothing is hit, failSetOrigin stores the start, so z is 1.
        Assert.Equal(isAlone ? 1 : z - (ignoreUser ? 0 : 1), Tarv.Game.Variables.GetVector3("hit").Z, 2);
    }

    /// <summary>
    /// A wall with a parent counts as a part of that object, so ignoreUser must skip it along with
    /// the user.
    /// </summary>
    private static void Wall(float z, WorldObject? parent = null)
    {
        var wall = World.Current.Add("Wall", parent);
        wall.Transform.Position = new(0, 0, z);
        wall.Add<BoxCollider>();
    }

    [Fact]
    public void SelectionStepsFindAbilitiesItemsAndCombatants()
    {
        using var world = new Fighters { Abilities = () => [new("Cut"), new("Parry")], Items = () => [new("Rice")] }.Start();
        var (first, second) = (Make(), Make());
        second.Abilities.Learn(1, 1);
        first.Inventory.Add(new ItemShortcut(0, 3));
        var running = Of(first, second);
        Run(new SelectAbilityStep { usedObject = They, abilityID = 1, selectedKey = new("ability") }, running);
        // Nobody has learned ability 0. Even with Set, a search without a result must leave the
        // ability selected before.
        Run(new SelectAbilityStep { usedObject = They, abilityID = 0, selectedKey = new("ability"), changeType = ListChangeType.Set }, running);
        Assert.Same(second.Abilities.Get(1), Assert.Single(SelectedDataHelper.GetAbilities(running.SelectedData.Get("ability"))));

        Run(new SelectItemStep { usedObject = They, allCombatants = true, selectedKey = new("items"), item = [new() { quantityValue = new(2) }] }, running);
        // The first combatant owns three pieces, but the selection holds just the two that were
        // asked for.
        Assert.Equal(2, Assert.Single(SelectedDataHelper.GetItems(running.SelectedData.Get("items"))).Quantity);

        var select = new SelectCombatantStep { usedObject = They, selectedKey = new("all"), changeType = ListChangeType.Add };
        Run(select, running);
        Run(select, running);
        (select.changeType, select.allCombatants) = (ListChangeType.Remove, true);
        // Adding twice puts the first combatant into the list twice. Remove takes out one entry
        // for each combatant, so one of the two remains.
        Run(select, running);
        Assert.Equal([first], SelectedDataHelper.GetCombatants(running.SelectedData.Get("all")));
    }

    private static EventObjectSetting They => new() { type = StepObjectType.SelectedData, objectKey = new("they") };

    private static MoveEvent Of(params List<Combatant> combatants) => new() { SelectedData = new("they", combatants) };

    [Fact]
    public void ADialogueFieldOnlyWritesItsOwnType()
    {
        using var world = new Fighters().Start();
        var store = new VariableHandler();
        store.Set("n", 2.9f);
        var field = new GameVariableInput
        {
            variableKey = new("n"), inputType = GameVariableInputType.Float, asInt = true, minValue = new(-0.5f), maxValue = new(10.7f), floatOperator = FormulaOperator.Add,
        };
        var input = Assert.IsType<IntValueInput>(field.GetValueInput(new MoveEvent(), store));
        // Whole numbers are cut towards zero: 2.9 becomes 2, -0.5 becomes 0 and 10.7 becomes 10.
        Assert.Equal((2, 0, 10), (input.value, input.min, input.max));
        field.SetNewValue(store, new BoolValueInput(true, ""));
        // The Bool input before this changed nothing, because the field is a Float. This input
        // adds its 2 to the unrounded variable: 2.9 + 2 = 4.9.
        field.SetNewValue(store, input);
        Assert.Equal(4.9f, store.GetFloat("n"), 4);
    }
}

/// <summary>
/// The steps find this script, its field and its method by the texts "Bell", "rings" and "Tone", so
/// renaming one of them here breaks the test without a compiler error.
/// </summary>
public sealed class Bell : Script
{
    public int rings = 4;

    public string Tone() => "low";
}
