namespace Wuvi.Core.Entities;

/// <summary>A loose part that is back in its place at every visit, but as full, empty or coloured as it was left.</summary>
public interface IKeepsItsState;
