/*
 * Offers a choice of action through parameters named like those of CombatantActions.Choose and
 * ChooseAuto.
 */
using System;

namespace TarvFramework;

public class Choose
{
    public bool CanChoose => throw new NotImplementedException();

    public Choose(bool newTurn, bool autoCallMenu) => throw new NotImplementedException();

    public void ChooseAuto(bool newTurn) => throw new NotImplementedException();
}
