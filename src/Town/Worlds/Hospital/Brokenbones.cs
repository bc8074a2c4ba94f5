namespace Wuvi.Worlds.Hospital;

/// <summary>A place at which a bone is broken. A tap makes the new bone show itself.</summary>
public sealed class Brokenbones : IOTapTarget
{
    public override void Init()
    {
        base.Init();
        id = ID.BROKEN_BONES;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.GetAbove<Bones_minigame>()?.bone.Squash(2);
        PlaySound("tap");
        return true;
    }
}
