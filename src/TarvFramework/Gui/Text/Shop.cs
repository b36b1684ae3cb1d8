/*
 * Gives unset fields of type EnemyCounting the value None, which is zero.
 */
using System;

namespace TarvFramework;

public class Shop
{
    public void AddSpaceBeforeUpper(string text) => throw new NotImplementedException();
}

public enum EnemyCounting { None = 0, Letters = 1, Numbers = 2 }
