using System;
using Halden;

namespace TarvFramework;

public class DataHelper
{
    public void Added(TarvDataType type) => throw new NotImplementedException();

    public void Added(TarvDataType type, int index) => throw new NotImplementedException();

    public void Removed(TarvDataType type, int index) => throw new NotImplementedException();

    public void Removed(TarvDataType type, int index, int index2) => throw new NotImplementedException();

    public void Moved(TarvDataType type, bool down, int index) => throw new NotImplementedException();

    public void Moved(TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    public int Add(TarvDataType type) => throw new NotImplementedException();

    public void SetStatusValueType(int index, StatusValueType type) => throw new NotImplementedException();

    public void StatusValueMinMaxChanged(int index, int min, int max) => throw new NotImplementedException();

    public void StatusDevelopmentLevels(int index) => throw new NotImplementedException();

    public void WeaponEPChanged(int index) => throw new NotImplementedException();

    public void ArmorEPChanged(int index) => throw new NotImplementedException();

    public void DataAdded(HUD instance, TarvDataType type, int index) => throw new NotImplementedException();

    public void DataRemoved(HUD instance, TarvDataType type, int index, int index2) => throw new NotImplementedException();

    public void DataMoved(HUD instance, TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    public void SwapIndex(int value, int index, bool down) => throw new NotImplementedException();

    public void RemoveFromString(string text, TarvDataType type, int index, int index2) => throw new NotImplementedException();

    public void RemoveFromString2(string text, string[] code, int index, int count) => throw new NotImplementedException();

    public void SwapInString(string text, TarvDataType type, bool down, int index, int index2) => throw new NotImplementedException();

    public void SwapInString2(string text, string[] code, int index, int index2) => throw new NotImplementedException();

    public void Add() => throw new NotImplementedException();

    public void Copy(int index) => throw new NotImplementedException();

    public void Remove(ScenePart part) => throw new NotImplementedException();

    public void Move(int index, bool down) => throw new NotImplementedException();
}
