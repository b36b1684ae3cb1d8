namespace TarvFramework;

/// <summary>A section that is one object, not a list; it answers the operations of lists as an empty one.</summary>
public abstract class SingleSettings : BaseSettings
{
    public override int Count => 0;
    public override void SetRealIDs() { }
    public override string GetName(int index) => "";
    public override string[] GetNames(bool addIndex) => [];
    public override int Add() => -1;
    public override int Copy(int index) => -1;
    public override void Remove(int index) { }
    public override void Move(int index, bool down) { }
}
