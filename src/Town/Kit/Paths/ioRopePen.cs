namespace Wuvi.Kit.Paths;

/// <summary>A pen on a cord.</summary>
public sealed class ioRopePen : ICordedObject
{
    /// <summary>The box that it never leaves: a node of the desk.</summary>
    [Own] public Collider penArea = null!;

    protected override Collider Area => penArea;

    public override void Init()
    {
        base.Init();
        id = ID.ROPEPEN;
    }

    /// <summary>Plays its clip "tapped", if it has one.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Get<Animator>() is not { } animator || !animator.Has("tapped")) return false;
        animator.Restart("tapped");
        return true;
    }
}
