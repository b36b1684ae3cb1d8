/*
 * Checks how boxes that follow one another open, close and pass on the focus, with a small menu
 * part built for the purpose. Words supplies a few words by type and three boxes in a row: the
 * types from its base class, the words, and a text. The constructor starts a fresh world for each
 * test case but doesn't show the screen, so a test sets the fields of Words first and then calls
 * Open. After that it presses keys and compares either Shown, which sums up the open boxes in one
 * line, or the state of the word list.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using Xunit;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests the boxes that a menu part opens one after the other: here a list of types, a list of words, and a text about a word.</summary>
public sealed class BoxRowTests : IDisposable
{
    private const int Food = 0, Fish = 1, Tools = 2;
    private const int TypeKey = 5;

    private sealed class Words : MergingMenuPart
    {
        /// <summary>
        /// Fish is a subtype of Food, so Food covers three words with its subtypes, and just rice
        /// without them.
        /// </summary>
        public readonly List<(int Type, string Word)> Content = [(Food, "rice"), (Fish, "carp"), (Fish, "eel"), (Tools, "saw")];
        public MenuBoxDisplay ToWords = MenuBoxDisplay.Multi, ToText;
        private readonly WordBox words;
        private readonly TextBox text;

        /// <summary>
        /// The boxes need the part itself, which a field initializer can't pass, so they are made
        /// here.
        /// </summary>
        public Words() => (words, text) = (new(this), new(this));

        public MenuBox[] Row => [Types, words, text];
        protected override IEnumerable<MenuBox> Lists => [words, text];
        protected override MenuBoxDisplay TypesToNext => ToWords;
        public override TarvDataType TypeData => TarvDataType.ItemType;
        protected override bool NeedsUser => false;
        protected override bool HasAny => Content.Count > 0;
        protected override bool HasNew(int typeID) => false;
        protected override bool HasType(bool checkParent, int typeID) => Content.Exists(entry => IsOf(entry.Type, checkParent, typeID));

        /// <summary>
        /// Fish has two words but must appear once, so this relies on AddTypeToList to leave out
        /// repeats. The types are added in the order of Content, which shows when sorting is turned
        /// off.
        /// </summary>
        protected override List<int> GetTypes(int parentType)
        {
            List<int> types = [];
            foreach (var (type, _) in Content)
                Tarv.ItemTypes.Get(type).AddTypeToList(parentType, types);
            return types;
        }

        /// <summary>
        /// A type matches itself and, with checkParent, the types above it: fish then matches Food,
        /// while food doesn't match Fish.
        /// </summary>
        private static bool IsOf(int type, bool checkParent, int wanted) => type == wanted || checkParent && Tarv.ItemTypes.Get(type).IsSubTypeOf(wanted);

        private sealed class WordBox(Words part) : TypedListMenuBox<string>(part)
        {
            protected override ListLook Look => new(1, ["of %n"], BackButton: new() { type = AddButtonType.Last }, BackLayout: new());
            public override MenuBoxDisplay ToNext => part.ToText;
            protected override ChoiceContent GetButton(string entry) => new(entry);

            /// <summary>
            /// The number -1 stands for all types and takes each word. Otherwise mergeSubTypes
            /// decides whether Food brings just rice or also carp and eel.
            /// </summary>
            protected override void Gather(int typeID, List<string> found) => found.AddRange(part.Content
                .Where(entry => typeID == -1 || IsOf(entry.Type, part.mergeSubTypes, typeID)).Select(static entry => entry.Word));
        }

        private sealed class TextBox(Words part) : MenuBox(part)
        {
            public override int TemplateID => 2;

            /// <summary>
            /// Uses the selection at the moment of filling, so the box has to be filled again when
            /// another word is selected.
            /// </summary>
            public override void Fill(GUIBox box) => box.Content = new DialogueContent($"about {part.words.Selected}", controller: part);
        }
    }

    private readonly World world = World.Create();
    private readonly Words words = new();
    private readonly MenuScreen screen = new("Screen") { singleScreen = false };

    public BoxRowTests()
    {
        // The added key has to land at position 5, which TypeKey names, and the item types must
        // keep the order of Food, Fish and Tools.
        new ProjectBuilder()
            .With<InputKeysSettings>(section => section.data = [.. section.data, new("Type", Key.Tab, Key.None, InputHandling.Down)])
            .With<ItemTypesSettings>(section => section.data = [new("food"), new("fish") { isSubType = true, parentTypeID = Food }, new("tools")])
            .With<GUIBoxesSettings>(section => section.data = [new("types"), new("words"), new("text")])
            .Start(world, starter => starter.startGame = true);
        Pass();
        screen.part = [words];
        Tarv.MenuScreens.data = [screen];
    }

    public void Dispose() => world.Dispose();

    private void Pass() => world.Pass(0.8f);

    /// <summary>The selected entry of each open box, with a star for the box that has the focus.</summary>
    private string Shown => string.Join(" ", words.Row.Where(static box => box.IsActive).Select(static box =>
        (box.Box!.Focused ? "*" : "") + (box is ListMenuBox<int> types ? types.SelectedText : box is ListMenuBox<string> list ? list.SelectedText : ((DialogueContent)box.Box.Content!).Text)));

    private string Press(char way)
    {
        var key = way switch { '>' => Key.Return, '<' => Key.RightControl, 'v' => Key.Down, '^' => Key.Up, _ => Key.Tab };
        world.Tap(key, 0.8f);
        return Shown;
    }

    /// <summary>
    /// Each string has eight states: the first one, and one for each of the seven keys. With
    /// Sequence twice, v selects tools, &gt; opens saw beside it, &gt; adds the text, &lt;&lt; goes
    /// back step by step, ^ selects food, and &gt; opens its subtypes. Same and One show the next
    /// box in place of the earlier one.
    /// </summary>
    [Theory]
    [InlineData(MenuBoxDisplay.Same, MenuBoxDisplay.Same, "*food, *tools, *saw, *about saw, *saw, *tools, *food, *fish")]
    [InlineData(MenuBoxDisplay.One, MenuBoxDisplay.One, "*food, *tools, *saw, *about saw, *saw, *tools, *food, *fish")]
    [InlineData(MenuBoxDisplay.One, MenuBoxDisplay.Multi, "*food, *tools, *saw about saw, saw *about saw, *saw about saw, *tools, *food, *fish")]
    [InlineData(MenuBoxDisplay.Multi, MenuBoxDisplay.Same, "*food rice, *tools saw, tools *saw, tools *about saw, tools *saw, *tools saw, *food rice, *fish carp")]
    [InlineData(MenuBoxDisplay.Multi, MenuBoxDisplay.One, "*food rice, *tools saw, tools *saw, tools *about saw, tools *saw, *tools saw, *food rice, *fish carp")]
    [InlineData(MenuBoxDisplay.Sequence, MenuBoxDisplay.Multi, "*food, *tools, tools *saw about saw, tools saw *about saw, tools *saw about saw, *tools, *food, *fish")]
    [InlineData(MenuBoxDisplay.Sequence, MenuBoxDisplay.Sequence, "*food, *tools, tools *saw, tools saw *about saw, tools *saw, *tools, *food, *fish")]
    public void EachBoxLeadsToTheNextOneAndBack(MenuBoxDisplay toWords, MenuBoxDisplay toText, string expected)
    {
        (words.ToWords, words.ToText) = (toWords, toText);
        Open();
        List<string> seen = [Shown];
        // With the last key, the player chooses a type that has subtypes, and the list then shows these.
        foreach (var key in "v>><<^>")
            seen.Add(Press(key));
        Assert.Equal(expected, string.Join(", ", seen));
        Press('<');
        // Going back from the subtypes selects food again. Multi also shows the words, so just the
        // first box is compared.
        Assert.Equal("*food", Shown.Split(' ')[0]);
        Press('<');
        Assert.Equal(MenuStatus.Closed, screen.Status);
    }

    /// <summary>
    /// Clicking on an earlier box closes the later ones. With Multi, the next box stays open,
    /// because it always stands beside the earlier one.
    /// </summary>
    [Theory]
    [InlineData(MenuBoxDisplay.Multi, MenuBoxDisplay.One, "*food rice")]
    [InlineData(MenuBoxDisplay.Multi, MenuBoxDisplay.Multi, "*food rice about rice")]
    [InlineData(MenuBoxDisplay.Sequence, MenuBoxDisplay.Sequence, "*food")]
    public void FocusingAnEarlierBoxClosesTheLaterOnes(MenuBoxDisplay toWords, MenuBoxDisplay toText, string expected)
    {
        (words.ToWords, words.ToText) = (toWords, toText);
        Open();
        // The list that opens contains the type "food" itself, and its subtype "fish".
        Press('>');
        Press('v');
        Press('>');
        Press('>');
        // With One, the text had taken the place of the words, so these have to come back when the
        // types get the focus.
        words.Row[0].Box!.SetFocus();
        Pass();
        Assert.Equal(expected, Shown);
    }

    /// <summary>
    /// The order of types is food, fish, tools. With None or Tabs, the key goes through all three,
    /// and the fourth reading is rice again. With a box of types, it stays among those on show,
    /// food and tools. Merged has a single list, so the key changes nothing.
    /// </summary>
    [Theory]
    [InlineData(MenuTypeDisplay.None, "rice, carp, saw, rice")]
    [InlineData(MenuTypeDisplay.Tabs, "rice, carp, saw, rice")]
    [InlineData(MenuTypeDisplay.Merged, "rice, rice, rice, rice")]
    [InlineData(MenuTypeDisplay.GUIBox, "rice, saw, rice, saw")]
    public void TheTypeKeyWrapsAround(MenuTypeDisplay display, string expected)
    {
        (words.typeDisplay, words.useTypeKeys, words.nextTypeKey) = (display, true, TypeKey);
        words.typeSorter = new(TypeSorting.None);
        Open();
        List<string> seen = [];
        for (var i = 0; i < 4; i++)
        {
            seen.Add(((ListMenuBox<string>)words.Row[1]).SelectedText);
            Press('x');
        }
        Assert.Equal(expected, string.Join(", ", seen));
    }

    /// <summary>The key switches through all types, and also through the entry "all types", which is the first or the last one.</summary>
    [Theory]
    [InlineData(true, "4, 1, 2, 1, 4")]
    [InlineData(false, "1, 2, 1, 4, 1")]
    public void TheTypeKeyIncludesTheChoiceOfAllTypes(bool isFirst, string expected)
    {
        (words.typeDisplay, words.useTypeKeys, words.nextTypeKey) = (MenuTypeDisplay.None, true, TypeKey);
        (words.addAllTypeChoice, words.allTypeChoiceFirst, words.typeSorter) = (true, isFirst, new(TypeSorting.None));
        // All types together give 4 words, food 1, fish 2 and tools 1. If the choice of all types
        // is first, the menu opens on it. If it is last, the menu opens on food and reaches the 4
        // after tools.
        Open();
        List<int> seen = [];
        for (var i = 0; i < 5; i++)
        {
            // Counts the entries of the list without its back button.
            seen.Add(((ListMenuBox<string>)words.Row[1]).Choices.Length - 1);
            Press('x');
        }
        Assert.Equal(expected, string.Join(", ", seen));
    }

    private void Open()
    {
        screen.Show();
        Pass();
    }
}
