/*
 * Keeps the title menu in a project's settings block named "mainMenu"; a new block creates its own
 * menu.
 */
using System;

namespace TarvFramework;

public class MainMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public MainMenuChoice menu = new();

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData
{
    public void Show() => throw new NotImplementedException();
}
