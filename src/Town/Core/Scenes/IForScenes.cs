namespace Wuvi.Core.Scenes;

/// <summary>A component that no scene has by itself, and every scene may: its file adds it by naming it.</summary>
public interface IForScenes;
