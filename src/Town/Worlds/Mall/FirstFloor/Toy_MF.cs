namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>A toy that can be wrapped, and squeaks when it is tapped. Its clip "tapped" shows that, if it has one.</summary>
public sealed class Toy_MF : IOSimple
{
    /// <summary>The squeak at a tap.</summary>
    [SoundKey] public string? ToySound = "baby-toy-squeak-03";

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.GIFT);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        iSystem.Audio.PlayOneShot(ToySound);
        Squash(2);
        Get<Animator>()?.RestartIfItHas("tapped");
        return true;
    }
}
