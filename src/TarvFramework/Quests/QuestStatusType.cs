/*
 * Names the states of a task, which saved games store as numbers.
 */
namespace TarvFramework;

public enum QuestStatusType { Inactive = 0, Active = 1, Finished = 2, Failed = 3 }
