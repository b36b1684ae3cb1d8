namespace Halden;

/// <summary>Named styles for the controls of the immediate-mode GUI.</summary>
public sealed class GuiSkin : EngineObject;
