namespace Wuvi.Engine.Content;

/// <summary>A mistake in a content file, told with its file and line.</summary>
public sealed class ContentException(string file, int line, string mistake) : Exception($"{file}:{line}: {mistake}");
