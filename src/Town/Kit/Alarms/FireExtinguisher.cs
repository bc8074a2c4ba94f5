namespace Wuvi.Kit.Alarms;

/// <summary>A fire extinguisher, which sprays for as long as a finger holds it.</summary>
public sealed class FireExtinguisher : IOSimple
{
    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? sound;

    public override void Init()
    {
        base.Init();
        id = ID.EXTINGUSIHER;
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (base.OnPointerDown(point, pointerId) is not { } taker) return null;
        Get<Animator>()?.Play("anim1");
        iSystem.Audio.PlayOneShot(sound);
        return taker;
    }

    public override IObject? OnPointerUp(Vector2 point, int pointerId)
    {
        if (pointerId == draggingPointerId) Get<Animator>()?.Play("anim0");
        return base.OnPointerUp(point, pointerId);
    }
}
