#:project ../src/TarvFramework/TarvFramework.csproj
using System;
using Halden;
using TarvFramework;

// A fight in turns against a wolf, in the console, and a reward that heals. An AI decides for both sides.

// The definitions' positions in the lists below.
const int MaxHealth = 0, Health = 1, Herb = 0, Hero = 0, Wolf = 1, Mill = 0;

using var world = World.Create();
// The log says what goes wrong. Without this line the console shows only errors.
world.Log.Written += line => Console.Error.WriteLine(line);
// The object that represents a fighter in the scene. Other games load such templates from files.
var body = world.Add("Body");

// Fill the sections in the order in which they load (`Tarv.Sections`). What you leave out has its default.
new ProjectBuilder()
    .With<StatusValuesSettings>(section => section.data =
    [
        new("Most health"),
        new("Health") { type = StatusValueType.Consumable, maxStatusID = MaxHealth, deathOn = StatusValueDeathType.OnMinimum },
    ])
    .With<AbilitiesSettings>(section => section.data = [new("Cut") { level = [new() { active = new() { targetChange = Change(SimpleOperator.Sub, 10) } }] }])
    .With<ItemsSettings>(section => section.data =
        [new("Herb") { targetSettings = new() { targetType = TargetType.Self }, targetChange = Change(SimpleOperator.Add, 30) }])
    .With<CombatantsSettings>(section => section.data = [Fighter("The swordsman", 100), Fighter("The wolf", 50)])
    .With<QuestsSettings>(section => section.data = [new("The wolf at the mill") { reward = new() { item = [new() { id = Herb }] } }])
    .With<QuestTasksSettings>(section => section.data =
    [
        new("Kill the wolf")
        {
            questID = Mill, autoActivate = true, autoFinish = true, finishQuest = true,
            finishRequirements = new() { enemyKill = [new() { combatantID = Wolf }] },
        },
    ])
    .Start(world, starter => starter.startGame = true);
DataCheck.Watch();

var hero = Enter(Hero, Tarv.Game.ActiveGroup);
var wolf = Enter(Wolf, new Group(factionID: 1));
Tarv.Game.Quests.AddQuest(Mill);

Tarv.Battle.LatestTurn += fighter => Console.WriteLine($"{fighter.GetName()} acts.");
var arena = world.Add("Arena").Add<BattleComponent>();
(arena.battleType, arena.useSceneID) = (BattleSystemType.TurnBased, false);
arena.StartGroup(wolf.Group, null);
while (Tarv.Control.InBattle)
    world.Step(1f / 60);

Console.WriteLine($"{Tarv.Quests.GetName(Mill)}: {Tarv.Game.Quests.GetQuest(Mill)!.Status}, health {hero.Status[Health].GetValue()}");
hero.Inventory.GetItem(Herb)!.Use(hero, [hero], useAction: false);
Console.WriteLine($"A herb later: health {hero.Status[Health].GetValue()}");

static StatusChange Change(SimpleOperator way, int points) => new() { consume = [new() { statusID = Health, simpleOperator = way, value = points }] };

// An AI chooses for both sides. Without aiControlledPlayer, a battle menu would ask the player.
CombatantSetting Fighter(string name, int health) => new(name) { prefab = body, noStatusDevelopment = true, startValue = [health, health], aiControlledPlayer = true };

static Combatant Enter(int id, Group group)
{
    var combatant = Tarv.Combatants.Create(id, group)!;
    combatant.Init();
    return combatant;
}
