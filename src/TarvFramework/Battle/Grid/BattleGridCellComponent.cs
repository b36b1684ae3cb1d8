using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public delegate bool GridCellCheck(BattleGridCellComponent cell);

/// <summary>
/// Returns whether <paramref name="cell"/> blocks the view: somebody at <paramref name="origin"/> can't see what is behind it.
/// </summary>
public delegate bool GridCellOriginCheck(BattleGridCellComponent origin, BattleGridCellComponent cell);

public delegate bool CombatantCheck(Combatant? combatant);

public delegate void SelectGridCell(BattleGridCellComponent? cell);

public delegate void SelectGridCellBool(BattleGridCellComponent? cell, bool isHover);

public delegate void SelectGridDirection(int direction);

public delegate bool InRangeCombatant(Combatant user, Combatant target);

public delegate bool InRangeGridCell(Combatant user, BattleGridCellComponent target);

/// <summary>A cell of a battle grid.</summary>
public class BattleGridCellComponent : Script
{
    public BattleGridComponent? parentGrid;
    public int row;
    public int column;
    [TarvEditorInfo(TarvDataType.BattleGridCellType)] public int cellTypeID;

    /// <summary>
    /// Whether the cell's own <see cref="deployment"/> decides who can be placed here before a battle, instead of the cell type's.
    /// </summary>
    public bool ownDeployment;

    public GridDeploymentCell? deployment;

    /// <summary>Whether combatants who are placed here turn to <see cref="spawnRotation"/>.</summary>
    public bool setSpawnRotation;

    /// <summary>
    /// The direction in which combatants look when they are placed here, in degrees: 0 for the world's Z axis, 90 for its X
    /// axis. Used only if <see cref="setSpawnRotation"/> is true.
    /// </summary>
    public float spawnRotation;

    /// <summary>
    /// Whether the cell's own <see cref="blocked"/>, <see cref="passable"/> and
    /// <see cref="blockDiagonalMove"/> apply, instead of the cell type's.
    /// </summary>
    public bool ownBlockedSettings;

    /// <summary>Whether no combatant can stand on the cell; used only if <see cref="ownBlockedSettings"/> is true.</summary>
    public bool blocked;

    /// <summary>
    /// Whether combatants can walk over the cell although it is blocked; used only if <see cref="ownBlockedSettings"/> is true.
    /// </summary>
    public bool passable;

    /// <summary>
    /// Whether a blocked cell also prevents diagonal steps past its corners; used only if <see cref="ownBlockedSettings"/> is true.
    /// </summary>
    public bool blockDiagonalMove = true;

    /// <summary>The cell's own events for combatants who are on it. They come after the events of the cell type.</summary>
    public GridCellEvent[] cellEvent = [];

    public void Init(BattleGridComponent parentGrid, int row, int column) => (this.parentGrid, this.row, this.column) = (parentGrid, row, column);

    /// <summary>The settings of the cell's type.</summary>
    public BattleGridCellType Settings
    {
        get
        {
            // The settings are cached, since pathfinding reads this property thousands of times.
            if (settings == null || settingsID != cellTypeID)
                (settings, settingsID) = (Tarv.BattleGridCellTypes.Get(cellTypeID), cellTypeID);
            return settings;
        }
    }

    private BattleGridCellType? settings;
    private int settingsID;

    public CubeCoord CubeCoord => field ??= CubeCoord.FromOffset(row, column);

    public bool IsBlocked => ownBlockedSettings ? blocked : Settings.blocked;

    public bool IsPassable => !IsBlocked || (ownBlockedSettings ? passable : Settings.passable);

    public bool BlockDiagonalMove => IsBlocked && (ownBlockedSettings ? blockDiagonalMove : Settings.blockDiagonalMove);

    private GridDeploymentCell? Deployment => ownDeployment ? deployment : Settings.deployment;

    public bool CanDeploy(Combatant combatant) => Combatant == null && IsDeploymentOf(combatant);

    /// <summary>Returns whether the combatant could be placed here before a battle, if nobody stood here.</summary>
    internal bool IsDeploymentOf(Combatant combatant) => !IsBlocked && Deployment?.CanDeploy(combatant) == true;

    public bool IsDeployment => Deployment is { type: not GridDeploymentType.None };

    protected override void WhenStarted()
    {
        if (Tarv.Initialized && Settings is { useObjectVariables: true, objectVariables: { } variables })
            variables.AddComponent(WorldObject);
    }

    #region Combatants on the cell

    private Combatant? combatant, markedForCombatant;
    private List<Combatant>? guests;

    /// <summary>Whether the cell is free: nobody stands on it or is moving to it.</summary>
    public bool IsEmpty => combatant == null && markedForCombatant == null && !HasGuests;

    public bool HasGuests => guests is { Count: > 0 };

    /// <summary>
    /// The occupant: the combatant who stands here, or null. Setting this also updates the grid cell of the old and the new occupant.
    /// </summary>
    public Combatant? Combatant
    {
        get => combatant;
        set
        {
            if (value == combatant)
                return;
            FreeOccupant();
            combatant = value;
            ClearMark();
            if (value != null)
            {
                // Nobody can be both the occupant and a guest. The new occupant may have been a guest here until now.
                RemoveGuest(value);
                value.GridCell = this;
            }
            TellGrid();
        }
    }

    /// <summary>
    /// Removes the occupant from the cell. Clears the field first, since changing the occupant's grid
    /// cell would otherwise call this method again.
    /// </summary>
    private void FreeOccupant()
    {
        var old = combatant;
        combatant = null;
        if (old?.GridCell == this)
            old.GridCell = null;
    }

    private void ClearMark()
    {
        if (markedForCombatant == null)
            return;
        markedForCombatant = null;
        ShowMark();
    }

    private void ShowMark()
    {
        if (!Tarv.BattleSystem.gridHighlights.markedCellHighlight.enable)
            return;
        if (markedForCombatant != null)
            Highlight(GridHighlightType.MarkedCell);
        else
            StopHighlight(GridHighlightType.MarkedCell);
    }

    private void TellGrid() => parentGrid.Alive()?.FireGridChanged();

    /// <summary>The combatant for whom the cell is reserved, because they are on the way to it; null for nobody.</summary>
    public Combatant? MarkedForCombatant
    {
        get => markedForCombatant;
        set
        {
            if (value == markedForCombatant)
                return;
            markedForCombatant = value;
            TellGrid();
            ShowMark();
        }
    }

    /// <summary>Returns the guests: combatants who share the cell with its occupant. Null if there have never been any.</summary>
    public List<Combatant>? GetGuests() => guests;

    public bool IsGuest(Combatant combatant) => guests?.Contains(combatant) == true;

    public void AddGuest(Combatant combatant)
    {
        if (IsGuest(combatant))
            return;
        (guests ??= []).Add(combatant);
        combatant.AddGuestCell(this);
        TellGrid();
    }

    public void RemoveGuest(Combatant combatant)
    {
        if (guests?.Remove(combatant) != true)
            return;
        combatant.RemoveGuestCell(this);
        TellGrid();
    }

    public void GetCombatants(List<Combatant> list, CombatantCheck? check)
    {
        Add(combatant);
        foreach (var guest in guests ?? [])
            Add(guest);

        void Add(Combatant? found)
        {
            if (found != null && !list.Contains(found) && check?.Invoke(found) != false)
                list.Add(found);
        }
    }

    /// <summary>
    /// Returns whether the check accepts the cell's occupant or at least one of the cell's guests. If there is no occupant,
    /// the check is called with null instead of the occupant.
    /// </summary>
    public bool CheckOccupants(CombatantCheck? check)
    {
        if (check == null || check(combatant))
            return check != null;
        foreach (var guest in guests ?? [])
            if (check(guest))
                return true;
        return false;
    }

    public void SwapCombatants(BattleGridCellComponent? other, bool placeAtCell)
    {
        if (IsBlocked || !other.IsAlive() || other.IsBlocked || other == this)
            return;
        var (mine, theirs) = (combatant, other.combatant);
        combatant = null;
        Combatant = theirs;
        other.combatant = null;
        other.Combatant = mine;
        if (!placeAtCell)
            return;
        PutHere(combatant);
        other.PutHere(other.combatant);
    }

    /// <summary>Moves the combatant's object to this cell, but doesn't change who occupies the cell.</summary>
    internal void PutHere(Combatant? moved) => (moved?.SpawnedObject).Alive()?.Transform.Position = Transform.Position;

    public void RemoveCombatant(Combatant? combatant)
    {
        if (combatant == null)
            return;
        if (combatant == this.combatant)
            FreeOccupant();
        if (combatant == markedForCombatant)
            ClearMark();
        if (guests?.Remove(combatant) == true)
            combatant.RemoveGuestCell(this);
        TellGrid();
    }

    #endregion

    #region Template and highlights

    private GridCellHighlights? highlights;

    private GridCellHighlights Highlights => highlights ??= new(this);

    /// <summary>The object that shows the cell in the scene; null if there is none.</summary>
    [Living] public WorldObject? TemplateInstance { get => field.Alive(); private set; }

    /// <summary>Shows the cell in an editor. Uses the cell type's separate template for editors, if there is one.</summary>
    public void EditorShowTemplate()
    {
        if (Settings.editorTemplate.IsAlive())
            TemplateInstance ??= Settings.template.CreateTemplateInstance(Transform, Settings.editorTemplate);
        else
            ShowTemplate();
    }

    public void ShowTemplate()
    {
        if (TemplateInstance is { Active: true })
            return;
        if (TemplateInstance is { } hidden)
            hidden.Active = true;
        else
            TemplateInstance = Settings.template.CreateTemplateInstance(Transform);
        highlights?.DrawAgain();
    }

    public void HideTemplate()
    {
        TemplateInstance?.Active = false;
        highlights?.HideInstances();
    }

    public void DestroyTemplate()
    {
        HaldenWrapper.Destroy(TemplateInstance);
        TemplateInstance = null;
        highlights?.DestroyInstances();
    }

    /// <summary>
    /// Highlights the cell. A cell can have several highlights at once, but shows only the newest, unless another highlight has priority.
    /// </summary>
    public void Highlight(GridHighlightType type) => Highlights.Add(type);

    public void StopHighlight(GridHighlightType type) => highlights?.Remove(type);

    public void StopAllHighlights() => highlights?.Clear();

    public void HideHighlights(bool hide) => highlights?.Hide(hide);

    [Living] public WorldObject? HighlightTemplateInstance { get => highlights?.Instance; set => Highlights.Instance = value; }

    #endregion

    /// <summary>
    /// Adds the cell's events of the given start type to the list: first those of the cell type, and then the cell's own.
    /// </summary>
    public void GetCellEvents(List<GridCellEventCall> list, GridCellEventStartType startType)
    {
        Add(Settings.cellEvent);
        Add(cellEvent);

        void Add(GridCellEvent[] events)
        {
            foreach (var entry in events)
                if (entry.startType == startType || startType == GridCellEventStartType.Any || entry.startType == GridCellEventStartType.Any)
                    list.Add(new(this, entry));
        }
    }

    public bool HasEvents => cellEvent.Length > 0 || Settings.cellEvent.Length > 0;
}
