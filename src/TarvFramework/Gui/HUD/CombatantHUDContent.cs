using System;

namespace TarvFramework;

public class CombatantHUDContent : GUIBoxContent
{
    public Combatant Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetPortraitPosition(PortraitPosition portraitPosition) => throw new NotImplementedException();

    public void Recalculate() => throw new NotImplementedException();

    public void RegisterCombatant() => throw new NotImplementedException();

    public void UnregisterCombatant() => throw new NotImplementedException();
}
