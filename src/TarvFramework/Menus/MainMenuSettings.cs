using System;

namespace TarvFramework;

public class MainMenuSettings : BlockSettings
{
    public MainMenuChoice menu = new();

    public MainMenuSettings(TarvProjectAsset project) => LoadProject(project);

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData
{
    public void Show() => throw new NotImplementedException();
}
