/*
 * Starts a small world with three combatants, some items and two menu screens, and turns input
 * into short texts that a test can compare. The constructor builds the project, starts it and then
 * adds the friends. Open, Press and Click all act, let frames pass with Step, and return Shown,
 * which describes the focused box. The buttons and their positions are read by reflection from
 * private fields of the GUI. Dispose ends the world, so an instance belongs in a using statement.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Halden;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Gui;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

/// <summary>A running game with three friends, each with a bag of his own, and a menu that the player works with keys and clicks.</summary>
internal sealed class MenuGame : IDisposable
{
    /// <summary>
    /// These are positions in the list of items that the constructor sets up, so both must be
    /// changed together.
    /// </summary>
    public const int Rice = 0, Feast = 1, Letter = 2;

    public MenuGame(GUISystemType gui = GUISystemType.NewUI)
    {
        World = new Fighters
        {
            Inventory = settings => settings.type = CombatantScope.Individual,
            Items = () => [Food("Rice"), Food("Feast", TargetRange.Group), new("Letter") { useableIn = UseableIn.None }],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { dropable = true, equipPart = [true], lvlType = LevelUpType.Spend, expID = Experience, level = [new(), new() { lvlPoints = 10 }] }],
            Class = type => type.equipment = new() { equipPart = [true], weapon = [true] },
            More = project => project
                .With<MenuSettings>(settings => settings.guiSystemType = gui)
                .With<GUIBoxesSettings>(section => section.data = [new("List"), new("Side") { boxBounds = new(1200, 0, 400, 300) }])
                .With<MenuScreensSettings>(section => section.data = [new("Menu"), new("Status")]),
        }.Start();
        // Must be set before the friends are added: Kaede and Ren fill the two places, and Yuki
        // stays outside.
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        (Kaede, Ren, Yuki) = (Add("Kaede"), Add("Ren"), Add("Yuki"));
        Step();
    }

    /// <summary>
    /// Each portion restores 30 health. Someone hurt by 50 goes from 50 to 80.
    /// </summary>
    private static Item Food(string name, TargetRange range = TargetRange.Single) => new(name)
    {
        dropable = true, targetSettings = new() { targetType = TargetType.Ally, targetRange = range },
        targetChange = new() { consume = [new() { statusID = Health, value = 30 }] },
    };

    private static Combatant Add(string name)
    {
        var member = Make(Tarv.Game.ActiveGroup);
        member.SetName(name);
        return member;
    }

    public World World { get; }
    public Combatant Kaede { get; }
    public Combatant Ren { get; }

    /// <summary>Not in the battle group.</summary>
    public Combatant Yuki { get; }

    public static MenuScreen Menu => Tarv.MenuScreens.Get(0);

    public static ItemShortcut Give(Combatant owner, int id, int quantity)
    {
        var stack = new ItemShortcut(id, quantity);
        owner.Inventory.Add(stack, false, false, false);
        return stack;
    }

    /// <summary>Opens the first screen, with these parts.</summary>
    public string Open(params BaseMenuPart[] parts)
    {
        // The parts replace those of an earlier call, so a test can open the same screen several
        // times with different contents.
        Menu.part = parts;
        Menu.Show();
        Step();
        return Shown;
    }

    /// <summary>
    /// The names are looked up at run time. If one of the fields is renamed, GetField returns null
    /// and the first read fails, although everything still compiles.
    /// </summary>
    private static readonly FieldInfo choices = typeof(DialogueContent).GetField("choices", BindingFlags.Instance | BindingFlags.NonPublic)!,
        area = typeof(GUIBoxContent).GetField("contentBounds", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// Without a box, or with a box that isn't a dialogue, the result is empty and not null.
    /// </summary>
    public static IEnumerable<ChoiceContent> ChoicesOf(GUIBox? box) => box?.Content is DialogueContent content ? (ChoiceContent[])choices.GetValue(content)! : [];

    /// <summary>What the focused box says, and its buttons: the selected one in brackets, inactive ones with an exclamation mark.</summary>
    public static string Shown => Tarv.GUI.Focus is not { Content: { } content } box ? "-" : string.Join(" ", [
        .. content is DialogueContent { Text: not "" } dialogue ? [$"{dialogue.Text}:"] : (string[])[],
        .. ChoicesOf(box).Select((choice, i) => (i == content.Selection ? $"[{choice.Content.Text}]" : choice.Content.Text) + (choice.Active ? "" : "!")),
    ]);

    /// <summary>Answers what is shown afterwards.</summary>
    public string Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            // The key is held for exactly one frame and then released, so that the next press
            // counts as a new one, even of the same key.
            World.Press(key);
            World.Step(0.02f);
            World.Release(key);
            Step();
        }
        return Shown;
    }

    /// <summary>Clicks on a button of the focused box.</summary>
    public string Click(string button) => Click(ChoicesOf(Tarv.GUI.Focus).First(choice => choice.Content.Text == button));

    public string Click(ChoiceContent choice)
    {
        // The choice must belong to the focused box, because the positions add up from there: a
        // box at x 1200, contents 10 further in and a button centred at 50 give a click at x 1260.
        var box = Tarv.GUI.Focus!;
        var place = box.windowRect.Position + ((Rect)area.GetValue(box.Content)!).Position + choice.buttonBounds.Center;
        BoxTests.Click(World, place.X, place.Y);
        Step();
        return Shown;
    }

    public void Step()
    {
        // Twenty frames of 0.02 seconds make 0.4 seconds for boxes to open, close and pass on the
        // focus.
        for (var i = 0; i < 20; i++)
            World.Step(0.02f);
    }

    public void Dispose() => World.Dispose();
}
