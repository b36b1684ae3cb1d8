using System;
using Halden;

namespace TarvFramework;

public class ControlHandler
{
    private static readonly PerWorld<ControlHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private ControlHandler() => instance.Value = this;

    public static ControlHandler Instance => instance.Value ?? new ControlHandler();

    public bool InBattle => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void RestoreControl() => throw new NotImplementedException();

    public void EnablePlayerControls(bool enable) => throw new NotImplementedException();

    public void EnableCameraControls(bool enable) => throw new NotImplementedException();

    public WorldObject ControlledPlayer { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void ResetControlledPlayer() => throw new NotImplementedException();

    public bool CameraControlTarget => throw new NotImplementedException();

    public void SwitchMember(int change, Combatant player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    public void SwitchBattleMenu(int change, Combatant player, bool onlyBattle, bool notDead) => throw new NotImplementedException();

    public bool InteractionController { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool CheckInteractions(Combatant player) => throw new NotImplementedException();

    public TouchControl Touch => throw new NotImplementedException();

    public CursorSettings Cursor => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();
}
