/*
 * Holds no state and does no work: each method of the class throws NotImplementedException
 * whatever its arguments, so a call changes nothing and never returns normally.
 */
using System;

namespace TarvFramework;

public class AttackAttributes
{
    public void RemoveFromString(string text, TarvDataType type, int index, int index2) => throw new NotImplementedException();

    public void RemoveFromString2(string text, string[] code, int index, int count) => throw new NotImplementedException();

    public void SwapInString(string text, TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    public void SwapInString2(string text, string[] code, int index, int index2) => throw new NotImplementedException();
}
