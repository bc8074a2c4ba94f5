namespace Wuvi.Core.Recipes;

/// <summary>The merges that a package brings in its template "merges"; they hold in the whole town.</summary>
public sealed class MergerScriptable : Component
{
    public const string FileName = "merges";

    /// <summary>The first that matches counts.</summary>
    public List<MergeItems> mergerItems = [];
}
