namespace Wuvi.Engine.Sound.Synthesis.Recipes;

/// <summary>A recipe that cannot be read; the message names the recipe and the field.</summary>
public sealed class RecipeException(string message) : Exception(message);
