namespace Wuvi.Shell.Boards;

/// <summary>The signpost that points back.</summary>
public sealed class IOPreviousScene : IONextScene;
