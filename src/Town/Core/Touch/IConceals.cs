namespace Wuvi.Core.Touch;

/// <summary>Something that keeps fingers from some of what it carries.</summary>
public interface IConceals
{
    /// <summary>True when a finger at that point must not find that thing.</summary>
    bool Conceals(IObject thing, Vector2 point);
}
