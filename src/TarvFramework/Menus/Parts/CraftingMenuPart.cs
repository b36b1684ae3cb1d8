using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lists the crafting recipes that a combatant knows, and lets the player use them.</summary>
[TarvEditorHelp("Crafting")]
public class CraftingMenuPart : MergingMenuPart
{
    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists
    /// the types, and the second lists the recipes.
    /// </summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>
    /// How the menu shows its two boxes, for example both at the same time. The first box lists the recipes, and
    /// the second shows the text about the selected one.
    /// </summary>
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;

    /// <summary>The GUI box with the list of recipes.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showRecipePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int recipePortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton backButton = new();
    public bool useTitle;

    /// <summary>The title of the list of recipes, in each language; "%n" is the name of the chosen type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts recipeHeaderTexts = new();

    /// <summary>The GUI box with the text about a recipe.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;

    /// <summary>Whether the box with the types closes when the text about a recipe opens.</summary>
    public bool closeTypeBox;
    public bool showCreatePortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int createPortraitTypeID;

    /// <summary>Whether the menu only describes recipes, so that the player can't craft anything here.</summary>
    public bool infoOnly;

    /// <summary>Whether the player crafts with a button below the recipe's text, instead of the GUI box's OK button.</summary>
    public bool useChoice;
    public AddBackButton textBackButton = new();
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? createButton;

    /// <summary>
    /// Whether the menu has its own <see cref="layout"/> for describing recipes, instead of the one from the
    /// recipe's definition or the inventory settings.
    /// </summary>
    public bool ownLayout;
    public CraftingRecipeLayout? layout;

    protected override void ReadOlderButtons(DataObject data)
    {
        backButton.DataUpgrade(data, "addBack", "backFirst");
        textBackButton.DataUpgrade(data, "addBackText", "backFirstText");
    }

    private readonly RecipeBox recipes;
    private readonly CreateBox create;

    public CraftingMenuPart() => (recipes, create) = (new(this), new(this));

    protected internal override MenuBoxDisplay TypesToNext => display;

    protected override IEnumerable<MenuBox> Lists => [recipes, create];

    #region The user's recipes

    private CraftingHandler? Known => Screen?.Combatant?.Inventory.Crafting;

    public override TarvDataType TypeData => TarvDataType.CraftingType;

    protected internal override List<int> GetTypes(int parentType) => Known?.GetTypes(parentType) ?? [];

    protected internal override bool HasType(bool checkParent, int typeID) => Known?.HasType(checkParent, typeID) == true;

    protected internal override bool HasNew(int typeID) => Known?.HasType(true, typeID, checkNewContent: true) == true;

    protected internal override bool HasAny => Known is { IsEmpty: false };

    protected override bool HearsInventory => true;

    #endregion

    /// <summary>The box that lists the recipes of the chosen type.</summary>
    private sealed class RecipeBox(CraftingMenuPart part) : TypedListMenuBox<CraftingRecipeShortcut>(part)
    {
        protected override ListLook Look => new(part.guiBoxID2, part.useTitle ? part.title : null, part.recipeHeaderTexts.GetContent(),
            part.backButton, part.contentLayout, part.contentSorter);

        public override MenuBoxDisplay ToNext => part.displayText;

        protected override void Gather(int typeID, List<CraftingRecipeShortcut> found) =>
            found.AddRange(part.Known!.GetRecipesByType(part.Types.Merges(typeID), typeID));

        protected override ChoiceContent? GetButton(CraftingRecipeShortcut recipe)
        {
            var choice = (part.useNewContentLayout && recipe.IsNewContent ? part.newContentLayout : part.contentLayout).GetChoiceContent(recipe, User);
            if (part.showRecipePortraits)
                choice?.portrait = recipe.GetPortrait(part.recipePortraitTypeID);
            return choice;
        }

        protected override MarkNewContent GetNewRule(CraftingRecipeShortcut recipe) => MarkNewContent.CraftingRecipe;
    }

    private enum Deed { Create = 0, Back = -1 }

    /// <summary>Shows the ingredients and the result of the selected recipe, and lets the player craft it.</summary>
    private sealed class CreateBox(CraftingMenuPart part) : ListMenuBox<Deed>(part)
    {
        private string title = "", text = "";

        private CraftingRecipe? Recipe => part.recipes.Selected?.Setting;

        private bool HasButtons => part.useChoice && !part.infoOnly && Recipe != null;

        protected override ListLook Look => new(part.guiBoxID3, BackButton: HasButtons ? part.textBackButton : null, BackLayout: part.textContentLayout);

        public override bool Replaces(MenuBox earlier) => part.closeTypeBox && earlier == part.Types;

        public override bool HasOKButton => true;

        public override bool HasCancelButton => true;

        public override bool CanAccept => part.infoOnly || Recipe?.CanCreate(User) == true;

        protected override object? Subject => Recipe;

        protected override string Title => Recipe == null ? "" : title;

        protected override string Text => Recipe == null ? "" : text;

        protected override IPortrait? Portrait => part.showCreatePortrait ? Recipe?.GetPortrait(part.createPortraitTypeID) : null;

        protected override Deed BackEntry => Deed.Back;

        protected override void Gather(List<Deed> found)
        {
            if (Recipe is { } recipe)
                OwnOrDefault.Of(part.ownLayout, part.layout, recipe.Layout).GetContent(User, recipe, ref title, ref text);
            if (HasButtons)
                found.Add(Deed.Create);
        }

        protected override ChoiceContent? GetButton(Deed deed)
        {
            var choice = part.textContentLayout.GetChoiceContent(part.createButton ?? new());
            choice?.Active = CanAccept;
            return choice;
        }

        public override bool ShowDescription() => false;

        /// <summary>
        /// Carries out the chosen button's action. A box without such buttons has only OK, which crafts the recipe.
        /// If <see cref="infoOnly"/> is true, OK does nothing.
        /// </summary>
        public override void Accept(int index)
        {
            if (HasButtons)
                base.Accept(index);
            else if (!part.infoOnly)
                Choose(Deed.Create);
        }

        protected override void Choose(Deed deed)
        {
            if (Recipe is not { } recipe)
                return;
            if (recipe.CanCreate(User))
                recipe.CreateItem(User);
            else
                Box?.Audio.PlayFail();
            // Goes back to the list if crafting has used up the recipe itself.
            if (part.Known?.HasRecipe(recipe.ID, 1) != true)
                part.Cancel(this);
        }
    }
}
