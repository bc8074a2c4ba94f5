namespace Wuvi.Kit.Gadgets;

/// <summary>A wrapped box that a tap turns into one of its presents, or into what the child has had wrapped.</summary>
public class NewGift : IOWrapping
{
    const float PoofSeconds = 0.3f;

    /// <summary>Plays "anim0" while the box bursts.</summary>
    [Own] public Animator? PoofAnim;

    /// <summary>The presents that may be in it.</summary>
    public List<Template> gift = [];

    /// <summary>Heard when it bursts.</summary>
    [SoundKey] public string? poofsound;

    public override void Init()
    {
        base.Init();
        id = ID.GIFT_BOX;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected || (gift.Count == 0 && Packed.Count == 0)) return false;
        iSystem.Audio.PlayOneShot(poofsound);
        PoofAnim?.Play("anim0");
        Unwrap(Packed.Count > 0 ? null : gift.GetRandomElement(), PoofSeconds);
        return false;
    }
}
