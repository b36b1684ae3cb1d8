/*
 * Names two ray origins; User is 0, hence the default.
 */
namespace TarvFramework;

public enum TargetRayOrigin { User = 0, Screen = 1 }
