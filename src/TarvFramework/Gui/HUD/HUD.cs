using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>
/// A head-up display (HUD) with its boxes. The GUI handler has one HUD for each <see cref="HUDSetting"/>. Some settings show each combatant
/// in a separate HUD. For these, each combatant also has an object of this class.
/// </summary>
public class HUD
{
    /// <summary>The HUD's boxes, in the order of the combatants that they show.</summary>
    private readonly List<GUIBox> boxes = [];

    /// <summary>The combatants to show, found again every frame. The list is reused, so that no frame has to create a new one.</summary>
    private readonly List<Combatant> combatants = [];

    /// <summary>
    /// The allies or enemies among whom <see cref="AddOthers"/> looks for combatants to show. The list is reused every frame.
    /// </summary>
    private readonly List<Combatant> found = [];

    private bool toggleState;

    /// <summary>Whether the HUD belongs to a single combatant.</summary>
    private bool isOwned;

    /// <summary>
    /// Whether the HUD has closed since its combatant was last set. Closing removes the combatant, who has to be set again when the
    /// HUD opens.
    /// </summary>
    private bool resetIndividual;
    private BaseInteraction? interaction;

    // The object that the boxes follow on the screen, and their offset from it.
    private WorldObject? displayObject;
    private Vector3 displayOffset;

    /// <summary>Creates the HUD. Its boxes open when it is first shown.</summary>
    public HUD(HUDSetting setting)
    {
        Settings = setting;
        toggleState = setting.toggleKey.toggleStartState;
        if (setting.type == HUDType.TurnOrder)
            Tarv.BattleSystem.turnBased.UpdateHUD += UpdateTurnOrder;
        else if (setting.type == HUDType.LatestTurn)
        {
            Tarv.Battle.BattleStarted += BattleStarted;
            Tarv.Battle.LatestTurn += UpdateLatestTurn;
        }
        AddBox();
    }

    public HUDSetting Settings { get; }

    /// <summary>Whether the boxes are open.</summary>
    public bool Displaying { get; private set; }

    /// <summary>Whether the HUD has been closed and opened again, so that its combatant has to be set again.</summary>
    public bool ResetIndividual => resetIndividual && Displaying;

    /// <summary>
    /// Whether the HUD's combatant is near enough, in view, and meets the HUD's conditions. Always true if the HUD belongs to no
    /// single combatant.
    /// </summary>
    public bool Visible { get; set; } = true;

    /// <summary>
    /// Whether the player is near enough to the HUD's combatant. The HUD appears at a shorter distance than the one
    /// at which it disappears, so that it doesn't flicker.
    /// </summary>
    public bool InPlayerRange { get; set; } = true;

    private BaseHUDSetting Kind => Settings.settings;

    /// <summary>The settings of a combatant HUD that shows all combatants, each in their own box; null for all other HUDs.</summary>
    private CombatantHUDSetting? GroupKind => Kind is CombatantHUDSetting { comScope: CombatantScope.Group } kind ? kind : null;

    private CombatantHUDSetting? IndividualKind => Kind is CombatantHUDSetting { comScope: CombatantScope.Individual } kind ? kind : null;

    public string GetTitle(IContentSimple? content) => Kind.GetTitle(content);

    public void Tick()
    {
        // If each combatant has their own HUD, the GUI handler's HUD belongs to nobody and stays closed.
        if (IndividualKind != null && !isOwned || !Tarv.Game.Running || !Visible || !Settings.IsVisible(this) || !CheckCursorOver()
            || !(toggleState = Settings.toggleKey.GetToggleState(toggleState)))
        {
            if (Displaying)
                CloseHUD();
            return;
        }
        if (displayObject.IsAlive())
            foreach (var box in boxes)
                Anchor(box, displayObject);
        UpdateCombatantList();
        if (!Displaying)
            Open();
    }

    private void Anchor(GUIBox box, WorldObject place)
    {
        if (box.AtObject == place)
            return;
        box.BaseOffset = new(displayOffset.X, displayOffset.Y);
        box.AtObject = place;
    }

    #region Boxes

    private void Open()
    {
        // Sets the combatants again: closing the HUD has removed them, and the turn order may have changed since then.
        if (Settings.type == HUDType.TurnOrder)
            UpdateTurnOrder();
        Displaying = true;
        foreach (var box in boxes)
            Open(box);
    }

    private static void Open(GUIBox box)
    {
        box.Reset();
        box.InitIn();
    }

    /// <summary>Closes the boxes. They are kept, and open again when the HUD is next shown.</summary>
    public void CloseHUD()
    {
        if (Displaying)
            foreach (var box in boxes)
                box.InitOut();
        (Displaying, resetIndividual) = (false, true);
    }

    public void CloseAndUnregister()
    {
        if (Settings.type == HUDType.TurnOrder)
            Tarv.BattleSystem.turnBased.UpdateHUD -= UpdateTurnOrder;
        else if (Settings.type == HUDType.LatestTurn)
        {
            Tarv.Battle.BattleStarted -= BattleStarted;
            Tarv.Battle.LatestTurn -= UpdateLatestTurn;
        }
        CloseHUD();
    }

    private void AddBox()
    {
        var box = Tarv.GUIBoxes.Create(Settings.guiBoxID);
        box.inPause = true;
        box.controlable = Settings.type == HUDType.Console;
        box.focusable = false;
        box.hidden = Kind.HideEmptyHUD();
        box.Content = Kind.Create(Settings);
        box.Content.SetName(GetTitle(content: null));
        boxes.Add(box);
        if (Displaying)
            Open(box);
    }

    private void RemoveBox(int index)
    {
        if (Displaying)
            boxes[index].InitOut();
        boxes.RemoveAt(index);
    }

    #endregion

    #region Combatants

    private static void Show(GUIBox box, Combatant? combatant)
    {
        if (box.Content is CombatantHUDContent content)
            content.Combatant = combatant;
    }

    /// <summary>Shows each combatant in a box of their own. Does nothing if the HUD isn't meant for several combatants.</summary>
    public void SetCombatants(List<Combatant> list)
    {
        if (GroupKind == null && Settings.type != HUDType.TurnOrder)
            return;
        while (boxes.Count > list.Count)
            RemoveBox(boxes.Count - 1);
        while (boxes.Count < list.Count)
            AddBox();
        for (var i = 0; i < list.Count; i++)
        {
            Show(boxes[i], list[i]);
            if (i > 0)
                Kind.SetBoxOffset(i, boxes[i], boxes[i - 1]);
        }
    }

    /// <summary>
    /// Finds the combatants to show: first the members of the player's group, then allies, then
    /// enemies. The settings can reverse this order.
    /// </summary>
    private void UpdateCombatantList()
    {
        if (GroupKind is not { } kind)
            return;
        combatants.Clear();
        if (Tarv.Game.ActiveGroup.Leader is { } leader)
        {
            if (kind.player && kind.onlyLeader)
                AddFitting(kind, leader);
            else if (kind.player)
                foreach (var member in leader.Group.GetBattle())
                    AddFitting(kind, member);
            if (kind.ally)
                AddOthers(kind, leader, Consider.No);
            if (kind.enemy)
                AddOthers(kind, leader, Consider.Yes);
        }
        if (kind.invertGroup)
            combatants.Reverse();
        if (kind.groupStartOffset > 0)
            combatants.RemoveRange(0, int.Min(kind.groupStartOffset, combatants.Count));
        if (kind.groupLimitDisplay && combatants.Count > kind.groupMaximumLength)
            combatants.RemoveRange(kind.groupMaximumLength, combatants.Count - kind.groupMaximumLength);
        SetCombatants(combatants);
    }

    private void AddOthers(CombatantHUDSetting kind, Combatant leader, Consider isEnemy)
    {
        found.Clear();
        Tarv.Game.Combatants.Get(found, leader, addPlayerGroup: true, isEnemy: isEnemy);
        foreach (var combatant in found)
            if (!kind.onlyLeader)
                AddFitting(kind, combatant);
            else if (combatant.Group.Leader is { } first && !combatants.Contains(first))
                AddFitting(kind, first);
    }

    private void AddFitting(CombatantHUDSetting kind, Combatant combatant)
    {
        if (kind.CheckCombatant(combatant))
            combatants.Add(combatant);
    }

    /// <summary>Sets the combatant whom this HUD shows. Has an effect only if the HUD belongs to a single combatant.</summary>
    public void SetCombatant(Combatant? combatant)
    {
        if (IndividualKind is not { } kind)
            return;
        Show(boxes[0], combatant);
        SetTargetObject(TransformHelper.GetChildObject(kind.childName, combatant?.SpawnedObject.Alive()), new(kind.comPosOff, 0));
        (isOwned, resetIndividual) = (true, false);
    }

    private void UpdateTurnOrder()
    {
        if (Kind is not TurnOrderHUDSetting kind)
            return;
        var order = Tarv.BattleSystem.turnBased.GetTurnOrder(kind.limitTurnOrder ? kind.turnOrderLimit : -1);
        if (kind.invertGroup)
            order.Reverse();
        SetCombatants(order);
    }

    /// <summary>Closes the box that shows who had the latest turn, since nobody has had a turn in the new battle yet.</summary>
    private void BattleStarted()
    {
        while (boxes.Count > 0)
            RemoveBox(0);
    }

    private void UpdateLatestTurn(Combatant? combatant)
    {
        if (Kind.CheckCombatant(combatant))
        {
            if (boxes.Count == 0)
                AddBox();
            Show(boxes[0], combatant);
        }
        else if (boxes.Count > 0 && Kind is LatestTurnHUDSetting { keepLastMatch: false })
            RemoveBox(0);
    }

    #endregion

    #region Position

    public void SetInteraction(BaseInteraction? interaction)
    {
        if (Kind is not InteractionHUDSetting kind || interaction == this.interaction)
            return;
        this.interaction = interaction;
        SetTargetObject(kind.interactionAtPosition && interaction.IsAlive()
            ? TransformHelper.GetChildObject(kind.interactionChildName, interaction.WorldObject) : null, new(kind.interactionPositionOffset, 0));
    }

    /// <summary>Makes the boxes follow an object on the screen. The offset is in pixels of the GUI.</summary>
    public void SetTargetObject(WorldObject? obj, Vector3 offset)
    {
        displayObject = obj;
        displayOffset = obj.IsAlive() ? offset : Vector3.Zero;
    }

    /// <summary>
    /// Returns whether the cursor is where the settings require it, for example over the HUD's combatant. Always true if they require
    /// nothing.
    /// </summary>
    public bool CheckCursorOver()
    {
        if (IndividualKind is not { curOver: true } kind)
            return true;
        if (!displayObject.IsAlive())
            return false;
        var isOver = ComponentHelper.BelongTogether(Tarv.GUI.CursorTransform, displayObject.Transform);
        // The HUD may cover its combatant. So while the HUD is shown, a cursor over it counts as a cursor over the combatant.
        return kind.cursorOverReverse ? !isOver : isOver || Displaying && Tarv.GUI.GetCursorOverBox(Tarv.Control.MousePosition) == boxes[0];
    }

    #endregion
}
