/*
 * Builds a small running game for menu tests. Start creates the world and fills the active group
 * with three combatants, and the other members then work on that group and its items. Start has to
 * run first, because Kaede, Ren and Yuki read Tarv.Game.ActiveGroup by position at each access and
 * keep no reference.
 */
using Halden;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Menus;

/// <summary>A running game with three friends, who have an inventory each, and with two menu screens.</summary>
internal static class Friends
{
    /// <summary>
    /// These are positions in the Items list that Start builds, so the two must keep the same
    /// order.
    /// </summary>
    public const int Rice = 0, Feast = 1, Letter = 2;

    public static World Start(GUISystemType gui = GUISystemType.NewUI)
    {
        var world = new Fighters
        {
            Inventory = settings => settings.type = CombatantScope.Individual,
            Items = () => [Food("Rice"), Food("Feast", TargetRange.Group), new("Letter") { useableIn = UseableIn.None }],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { dropable = true, equipPart = [true], lvlType = LevelUpType.Spend, expID = Experience, level = [new(), new() { lvlPoints = 10 }] }],
            Class = type => type.equipment = new() { equipPart = [true], weapon = [true] },
            More = project => project
                // Games can be saved here only with this setting, because the test's only scene has no file.
                .With<GameSettings>(settings => settings.haldenWrapper.useCustomLoadScene = true)
                .With<MenuSettings>(settings => settings.guiSystemType = gui)
                .With<GUIBoxesSettings>(section => section.data = [new("List"), new("Side") { boxBounds = new(1200, 0, 400, 300) }])
                .With<MenuScreensSettings>(section => section.data = [new("Menu"), new("Status")]),
        }.Start();
        // Set before the friends join: with room for two, Kaede and Ren become fighters and Yuki
        // stays outside.
        Tarv.Battle.PlayerMaxBattleGroupSize = 2;
        foreach (var name in new[] { "Kaede", "Ren", "Yuki" })
            Make(Tarv.Game.ActiveGroup).SetName(name);
        return world;
    }

    /// <summary>
    /// Eating heals: a positive value under consume is added to the status value, here 30 Health.
    /// </summary>
    private static Item Food(string name, TargetRange range = TargetRange.Single) => new(name)
    {
        dropable = true, targetSettings = new() { targetType = TargetType.Ally, targetRange = range },
        targetChange = new() { consume = [new() { statusID = Health, value = 30 }] },
    };

    public static Combatant Kaede => Tarv.Game.ActiveGroup.GetGroup()[0];

    public static Combatant Ren => Tarv.Game.ActiveGroup.GetGroup()[1];

    /// <summary>The third friend, who isn't in the battle group.</summary>
    public static Combatant Yuki => Tarv.Game.ActiveGroup.GetGroup()[2];

    /// <summary>
    /// Returns the object that was passed to Add, not the result of a lookup in the inventory.
    /// </summary>
    public static ItemShortcut Give(Combatant owner, int id, int quantity)
    {
        var stack = new ItemShortcut(id, quantity);
        owner.Inventory.Add(stack);
        return stack;
    }
}
