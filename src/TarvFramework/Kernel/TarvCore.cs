using System;
using Halden;

namespace TarvFramework;

/// <summary>The framework's core: what every other part needs before any game logic exists.</summary>
public sealed class TarvCore
{
    private static readonly PerWorld<TarvCore> instance = new();

    private DataHandler? dataHandler;
    private ISecurityHandler? securityHandler;

    public static TarvCore Instance => instance.Value ??= new TarvCore();

    /// <summary>The sections; none before a project was loaded.</summary>
    public static DataHandler? Data => Instance.dataHandler;

    public static ISecurityHandler SecurityHandler => instance.Value?.securityHandler
        ?? throw new InvalidOperationException("Enciphered data needs a cipher handler: call TarvCore.Initialize first.");

    public static void Initialize(TarvProjectAsset? project, ISecurityHandler securityHandler, Type[] dataTypes)
    {
        var core = Instance;
        core.securityHandler = securityHandler;
        core.dataHandler = DataHandler.Initialize(project, dataTypes);
        core.dataHandler.LoadProject(core.dataHandler.ProjectAsset);
    }
}
