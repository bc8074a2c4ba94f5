namespace Wuvi.Core.Scenes;

/// <summary>Says of a node in content that it begins afresh at every visit.</summary>
public sealed class StartsAnew : Component, IStartsAnew;
