namespace TarvFramework;

/// <summary>The base class of stacks of items and of equipment. Each stack can have its own variables, and can be marked as new.</summary>
public abstract class InventoryStack : BaseShortcut, IInventoryShortcut
{
    private VariableHandler? variables;

    /// <summary>The item, weapon or armour in this stack. Null only for a piece of equipment with the type "None".</summary>
    public abstract BaseItem? Definition { get; }

    protected sealed override IContentSimple? Shown => Definition;

    public override int Quantity { get; set; }

    public abstract InventoryAddType InventoryAddType { get; }

    public float InventorySpace => Definition?.inventorySpace ?? 0;

    public bool Stealable => Definition?.stealable == true;

    public override bool IsDropable() => Definition?.dropable == true;

    public abstract bool Sellable { get; }

    /// <summary>
    /// The rule that decides when the stack is marked as new, and when no longer. Null only for a piece of equipment with the
    /// type "None", which is neither a weapon nor armour.
    /// </summary>
    public abstract MarkNewContent? MarkRule { get; }

    public bool IsNewContent { get; set; }

    public void UnmarkID(int id) { }

    public bool MarkFirstAdd() => MarkRule?.MarkFirstAdd(this) ?? false;

    public bool MarkEachAdd() => MarkRule?.MarkEachAdd(this) ?? false;

    public bool MarkEachChange() => MarkRule?.MarkEachChange(this) ?? false;

    public bool HasVariables => variables != null;

    public VariableHandler Variables => variables ??= new();

    VariableHandler? IInventoryShortcut.Variables => Variables;

    /// <summary>
    /// Returns whether both stacks have the same variables. It makes no difference whether a stack never had any, or has lost them all.
    /// </summary>
    protected bool HasSameVariables(InventoryStack other) =>
        variables is null or { IsEmpty: true } && other.variables is null or { IsEmpty: true }
        || variables != null && other.variables != null && variables.IsEqual(other.variables);

    /// <summary>Gives a new stack the variables that it starts with.</summary>
    public abstract void InitVariables();

    protected void SaveVariables(DataObject data, bool isSaved)
    {
        if (isSaved && variables != null)
            data.Set("variables", variables.SaveGame());
    }

    /// <param name="initAfterwards">Whether to call <see cref="InitVariables"/> even if saved variables have been loaded.
    /// Without saved variables, it is always called.</param>
    protected void LoadVariables(DataObject data, bool isSaved, bool initAfterwards)
    {
        var saved = isSaved ? data.GetFile("variables") : null;
        if (saved != null)
        {
            variables = new();
            variables.LoadGame(saved);
        }
        if (saved == null || initAfterwards)
            InitVariables();
    }

    protected abstract InventoryStack MakeEmpty();

    /// <summary>
    /// Returns a copy with the given quantity; negative for the same quantity. The copy has its own variables with the same
    /// values, including those that aren't saved with the game.
    /// </summary>
    public override IShortcut GetCopy(int quantity)
    {
        var copy = MakeEmpty();
        copy.LoadGame(SaveGame());
        copy.variables = variables?.GetCopy();
        copy.Quantity = quantity < 0 ? Quantity : quantity;
        return copy;
    }

    public IInventoryShortcut Split(int newQuantity)
    {
        var split = (IInventoryShortcut)GetCopy(newQuantity);
        Quantity -= newQuantity;
        return split;
    }
}
