namespace TarvFramework;

// Handlers whose subsystems are still to be written. The facade has their accessors already, which answer none.

public sealed class Battle;

public sealed class GUIHandler;

public sealed class ControlHandler;

public sealed class MenuHandler;

public sealed class SaveGameHandler;

public sealed class MusicHandler;

public sealed class ScreenFader;
