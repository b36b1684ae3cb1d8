/*
 * Lists the kinds of spawn target, with explicit numbers so that reordering the names doesn't
 * change their values.
 */
namespace TarvFramework;

public enum PlayerSpawnTarget { SpawnPoint = 0, Position = 1, Object = 2 }
