namespace Wuvi.Engine.Content;

/// <summary>Content gives this field as a point of the drawing (a lone number: a height); it arrives in the node's own space.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PlaceAttribute : Attribute;

/// <summary>Content gives this length, or this way with y down, in drawing units; it arrives in world units.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SpanAttribute : Attribute;

/// <summary>Content gives this width and height in drawing units; they arrive in world units.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SizeAttribute : Attribute;

/// <summary>This text names a sound and arrives as its whole key; content that names none that exists is refused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SoundKeyAttribute : Attribute;

/// <summary>Content may leave this field out although its type allows no null, for code fills it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SetByCodeAttribute : Attribute;

/// <summary>A template may leave this field out; then every entry of a scene that places the template must give it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SetBySceneAttribute : Attribute;
