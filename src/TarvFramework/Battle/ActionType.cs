namespace TarvFramework;

/// <summary>The kinds of battle actions.</summary>
public enum ActionType
{
    Attack = 0, CounterAttack = 1, Ability = 2, Item = 3, Defend = 4, Escape = 5, Death = 6, None = 7, ChangeMember = 8,
    Join = 9, GridMove = 10,
}
