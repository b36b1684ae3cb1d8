using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class HUD
{
    public HUD(HUDSetting hs) => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void AddBox() => throw new NotImplementedException();

    public void CloseHUD() => throw new NotImplementedException();

    public void CloseAndUnregister() => throw new NotImplementedException();

    public string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public void UpdateCombatantList() => throw new NotImplementedException();

    public void UpdateTurnOrder() => throw new NotImplementedException();

    public void SetCombatant(Combatant c) => throw new NotImplementedException();

    public void BattleStarted() => throw new NotImplementedException();

    public void UpdateLatestTurn(Combatant combatant) => throw new NotImplementedException();

    public void SetInteraction(BaseInteraction interaction) => throw new NotImplementedException();

    public void SetTargetObject(WorldObject obj, Vector3 offset) => throw new NotImplementedException();

    public bool CheckCursorOver() => throw new NotImplementedException();
}
