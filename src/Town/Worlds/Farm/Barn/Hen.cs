using Wuvi.Characters.Animals;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>A hen of the farm. On a nest she lays, at a bowl she eats.</summary>
public sealed class Hen : IOSimple, IHen
{
    const string Rest = "Idle", Lifted = "lifted";

    /// <summary>Her call, when she is tapped.</summary>
    [SoundKey] public string henSound = "hen";

    public int eggCount { get; set; } = IHen.MostEggs;

    [field: Own]
    public Animator henAnimation => field ??= Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        id = ID.HEN;
        onReleaseFilter.AddInteractors(ID.HEN_COOP, ID.FOOD_BOWL, ID.GROUNDSURFACE);
        henAnimation.Play(Rest);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (IsCarried && henAnimation.CurrentClip == Rest) henAnimation.Play(Lifted);
        else if (!IsSelected && !IsMoving && henAnimation.CurrentClip == Lifted) henAnimation.Play("landed");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        henAnimation.Restart("call");
        PlaySound(henSound);
        return true;
    }
}
