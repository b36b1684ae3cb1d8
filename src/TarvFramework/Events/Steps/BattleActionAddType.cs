/*
 * Numbers the ways to add a battle action; the default is Try.
 */
namespace TarvFramework;

public enum BattleActionAddType { Try = 0, NextAction = 1, SubAction = 2 }
