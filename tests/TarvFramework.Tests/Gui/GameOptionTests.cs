/*
 * Checks the options that a player can change in a menu, and a button that calls a method of a
 * component. An option is used in three steps: GetValueInput makes an input field from the current
 * value, SetNewValue writes the field's value to the game or to a variable, and ResetValue brings
 * the earlier value back. The tests read the result from Tarv.Game or its variables, which belong
 * to the world started at the beginning of the test.
 */
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class GameOptionTests
{
    /// <summary>Checks what an option shows, and which value the game has after the option was accepted and after it was reset.</summary>
    [Theory]
    [InlineData(GameOptionType.MusicVolume, true, 0.75f, 7, 0.7f, 0.7f)]
    [InlineData(GameOptionType.SoundVolume, false, 0.75f, 0.75f, 0.75f, 0.75f)]
    [InlineData(GameOptionType.RandomBattleChance, false, 150, 100, 100, 150)]
    [InlineData(GameOptionType.TextSpeed, false, 3, 3, 3, 3)]
    public void AnOptionCanBeAcceptedOrReset(GameOptionType type, bool asInt, float before, float shown, float accepted, float reset)
    {
        using var world = BoxTests.Start();
        var game = Tarv.Game;
        // The global volume must not affect what the other volume options show.
        game.GlobalVolume = 0.5f;
        // Each property gets the same number, whatever it means there, because the test later
        // reads just the one that belongs to the option's type.
        game.MusicVolume = before;
        game.SoundVolume = before;
        game.RandomBattleChance = before;
        game.TextSpeed = (int)before;
        var option = new GameOption { type = type, volumeAsInt = asInt };
        var field = option.GetValueInput(null);
        Assert.Equal(asInt || type == GameOptionType.TextSpeed, field is IntValueInput);
        // As an integer, a volume is shown in tenths without the rest, so 0.75 becomes 7 and is
        // accepted as 0.7. A battle chance of 150 is limited to 100 in the field, but a reset
        // restores 150.
        Assert.Equal(shown, field is IntValueInput number ? number.value : Assert.IsType<FloatValueInput>(field).value);
        option.SetNewValue(null, field);
        Assert.Equal(accepted, Now(), 0.001f);
        option.ResetValue(null);
        Assert.Equal(reset, Now(), 0.001f);

        // The volume properties return a value that already contains the global volume, for
        // example 0.375 for 0.75. Dividing by 0.5 gives the option's own volume.
        float Now() => type switch
        {
            GameOptionType.MusicVolume => game.MusicVolume / 0.5f,
            GameOptionType.SoundVolume => game.SoundVolume / 0.5f,
            GameOptionType.TextSpeed => game.TextSpeed,
            _ => game.RandomBattleChance,
        };
    }

    [Fact]
    public void AVariableTakesTheChosenValue()
    {
        using var world = BoxTests.Start();
        var store = Tarv.Game.Variables;
        store.Set("hard", true);
        var option = new GameOption { variableKey = new("hard"), inputType = GameVariableInputType.Bool };
        var field = Assert.IsType<BoolValueInput>(option.GetValueInput(store));
        field.value = false;
        option.SetNewValue(store, field);
        Assert.False(store.GetBool("hard"));
        // A field of the wrong type must not spoil the reset, which still has to return to true,
        // the value from before the option was used.
        option.SetNewValue(store, new StringValueInput("yes", ""));
        option.ResetValue(store);
        Assert.True(store.GetBool("hard"));
    }

    /// <summary>
    /// With no minimum and maximum the option offers no float field, so the cast gives null. With
    /// the range from 1 to 9 the field starts at the variable's value, 3.
    /// </summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(true, 3f)]
    public void ANumberOptionNeedsARange(bool hasRange, float? shown)
    {
        using var world = BoxTests.Start();
        Tarv.Game.Variables.Set("foes", 3f);
        var option = new GameOption { variableKey = new("foes"), inputType = GameVariableInputType.Float };
        if (hasRange)
            (option.minValue, option.maxValue) = (new(1), new(9));
        Assert.Equal(shown, (option.GetValueInput(Tarv.Game.Variables) as FloatValueInput)?.value);
    }

    [Fact]
    public void AnOptionAddsItsValueOnceHoweverOftenItChanges()
    {
        using var world = BoxTests.Start();
        var store = Tarv.Game.Variables;
        store.Set("foes", 2.5f);
        var option = new GameOption
        {
            variableKey = new("foes"), inputType = GameVariableInputType.Float, floatOperator = FormulaOperator.Add, asInt = true, minValue = new(0), maxValue = new(9),
        };
        var field = Assert.IsType<IntValueInput>(option.GetValueInput(store));
        // Each choice replaces the previous one instead of adding to it: 2.5 becomes 5.5 with 3,
        // then 6.5 with 4, and stays 6.5 when 4 is set again. Plain adding would end at 13.5.
        foreach (var value in new[] { 3, 4, 4 })
        {
            field.value = value;
            option.SetNewValue(store, field);
        }
        Assert.Equal(6.5f, store.GetFloat("foes"));
    }

    [Fact]
    public void ATitleButtonCallsTheFirstComponentWithItsMethod()
    {
        using var world = BoxTests.Start();
        Gong[] gongs = [Put(), Put()];
        var call = new CustomChoiceCall { name = nameof(Gong), method = new() { functionName = "Strike" }, findObject = new() { name = "Gong", multiple = true } };
        Assert.True(call.Selected());
        // The sum is compared because it doesn't matter which of the two objects is found first,
        // as long as just one of them is called.
        Assert.Equal(1, gongs[0].strokes + gongs[1].strokes);
        call.name = "Drum";
        Assert.False(call.Selected());
        Assert.False(new CustomChoiceCall { usePlugin = true }.Selected());

        Gong Put() => world.Add("Gong").Add<Gong>();
    }
}

/// <summary>A component that counts how often a button has called its method.</summary>
public sealed class Gong : Script
{
    public int strokes;

    /// <summary>
    /// The button finds this method through the text "Strike", so renaming it here means changing
    /// that text too.
    /// </summary>
    public void Strike() => strokes++;
}
