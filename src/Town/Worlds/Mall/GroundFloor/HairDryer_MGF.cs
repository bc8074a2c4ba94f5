using Wuvi.Characters.Animals;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Skin;

namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>
/// Blows through somebody's hair, or an animal's coat, so that it flutters. Its clips are "anim0" at rest and "anim1" blowing.
/// </summary>
public sealed class HairDryer_MGF : IOSimple
{
    const float MostFlutter = 0.05f;

    /// <summary>Plays its clips; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard while it blows.</summary>
    [SoundKey] public string? spraySound;

    /// <summary>Whether its sound goes on until it stops.</summary>
    public bool isLoop = true;

    [Own] AudioSource audioS = null!;
    bool Shake;
    TimedTask? shaking;

    public override void Init()
    {
        base.Init();
        id = ID.SALON_OBJECTS_HOVER;
        onReleaseFilter.AddInteractors(ID.CHARACTER_HAIR, ID.FOUR_LEGGED);
        animator ??= Get<Animator>();
        audioS = Node.GetOrAddComponent<AudioSource>();
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!Blows(interactor)) return base.OnHoverEnter(interactor);
        animator?.Play("anim1");
        if (iSystem.Audio.GetAudioClip(spraySound) is { } sprayClip) audioS.Play(sprayClip, 1, isLoop);
        return OnHover(interactor);
    }

    public override bool OnHover(IEntity interactor)
    {
        if (!Blows(interactor)) return base.OnHover(interactor);
        Shake = true;
        if (shaking is not { IsRunning: true }) shaking = Run(Shaking(interactor));
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        animator?.Play("anim0");
        Shake = false;
        shaking?.Stop();
        audioS.Stop();
        base.OnHoverExit(interactor);
    }

    /// <summary>By class, for other things share those kinds.</summary>
    static bool Blows(IEntity entity) => entity is CharacterHair or FourLeggedBehaviour;

    /// <summary>Only the picture flutters, and it is as it was when that ends.</summary>
    Steps Shaking(Link<IEntity> interactor)
    {
        Node[] blown = interactor.Value is CharacterHair hair
            ? [.. HairHandler.Bones.Select(bone => hair.character.Rig[bone].Node)] : [interactor.Value!.Node];
        try
        {
            while (Shake && interactor.Value != null)
            {
                float width = 1 + MostFlutter * Stage.Glitter.NextSingle();
                foreach (var part in blown) part.Flourish.Stretch.X = width;
                yield return Wait.Frame;
            }
        }
        finally
        {
            foreach (var part in blown) part.Flourish.Stretch.X = 1;
        }
    }
}
