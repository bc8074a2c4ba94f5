namespace Wuvi.Worlds.Clinic;

/// <summary>A button that turns the focus of the eye chart one way.</summary>
public sealed class BlurChange : IOTapTarget
{
    /// <summary>How far it turns the focus; below 0 it is the other way.</summary>
    public float value = 0.1f;

    /// <summary>The eye chart whose focus it turns.</summary>
    public Link<Blur> blur;

    /// <summary>At the press already, which it keeps.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        Squash(-2.5f);
        PlaySound("number-click");
        blur.Value?.ChangeFocus(value);
        return this;
    }

    public override bool OnTap(Vector2 point, int pointerId) => true;
}
