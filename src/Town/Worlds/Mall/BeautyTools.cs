using Wuvi.Characters;
using Wuvi.Characters.Animals;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Skin;
using Wuvi.Characters.Wearables.Clinic;
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Mall;

/// <summary>A cream, powder or the like. It glows for as long as it is held over somebody.</summary>
public sealed class BeautyProduct_MGF : IOHoverDrag
{
    /// <summary>The kind that it takes.</summary>
    [ConstantOf(typeof(ID))] public string kind = nameof(ID.SALON_OBJECTS_HOVER);

    /// <summary>The glow.</summary>
    [Own] public Node effect = null!;

    /// <summary>Heard when it begins to glow.</summary>
    [SoundKey] public string? glowSound;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        effect.Show(false);
    }

    protected override void InitID() => (selfID, interactorID) = (ID.Named(kind) ?? ID.SALON_OBJECTS_HOVER, ID.CHARACTER);

    protected override bool WorksOn(IEntity entity) => entity is IObject { IsCharacter: true };

    protected override void StartSelfChange(IEntity interactor)
    {
        iSystem.Audio.PlayOneShot(glowSound);
        effect.Show(true);
    }

    protected override void StopSelfChange(IEntity interactor) => effect.Show(false);
}

/// <summary>Sprays somebody with scented foam. Its clips are "anim0" at rest and "anim1" spraying.</summary>
public sealed class Perfume_MGF : IOSimple
{
    /// <summary>What comes out of it.</summary>
    [Own] public Particles foam = null!;

    /// <summary>The foam's colour.</summary>
    public Tint foamColor = Tint.White;

    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? spraySound;

    [Own] Animator? thisANim;

    public override void Init()
    {
        base.Init();
        (id, thisANim, foam.playing) = (ID.BODY_BRUSH, Get<Animator>(), false);
        onReleaseFilter.AddInteractors(ID.CHARACTER);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (!OnHover(interactor)) return false;
        (foam.tint, foam.playing) = (foamColor, true);
        iSystem.Audio.PlayOneShot(spraySound);
        thisANim?.Play("anim1");
        return true;
    }

    public override bool OnHover(IEntity interactor) => interactor is IObject { IsCharacter: true };

    public override void OnHoverExit(IEntity interactor)
    {
        foam.playing = false;
        thisANim?.Play("anim0");
    }
}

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
    Steps Shaking(IEntity interactor)
    {
        Node[] blown = interactor is CharacterHair hair
            ? [.. HairHandler.Bones.Select(bone => hair.character.Rig[bone].Node)] : [interactor.Node];
        try
        {
            while (Shake)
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

/// <summary>A jar of mask cream. Held over somebody, it puts a sheet on the face, which fades away after a while.</summary>
public sealed class FaceMask_MGF : IOSimple
{
    const float SecondsOn = 3, Faded = 0.2f, InFrontOfFace = 0.02f, Size = 0.95f;

    /// <summary>The sheet. What is seen is only its picture.</summary>
    public Template faceMask = null!;

    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? wearSound;

    Link<Node> instObj;

    public override void Init()
    {
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        base.Init();
    }

    /// <summary>While it is held, the ground is nothing to hover over.</summary>
    public override void OnSelected()
    {
        onReleaseFilter.RemoveInteractors(ID.GROUND);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        onReleaseFilter.AddInteractors(ID.GROUND);
        base.OnReleased();
    }

    /// <summary>
    /// It never keeps a person hovered, so it is asked again at every step, and the next sheet comes as soon as the last has gone.
    /// </summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is CharacterBehaviour person && instObj.Value == null) PutOn(person);
        return base.OnHoverEnter(interactor);
    }

    void PutOn(CharacterBehaviour person)
    {
        var face = person.Rig["maskWear"].Node;
        float height = faceMask.Get<IOFaceSheet>()?.height ?? 0;
        var sheet = new Node("face sheet", face) { LocalPosition = new(0, height, -InFrontOfFace), LocalScale = new(Size) };
        sheet.Portray(faceMask);
        instObj = sheet;
        iSystem.Audio.PlayOneShot(wearSound);
        sheet.Run(Vanish(sheet));
    }

    static Steps Vanish(Node sheet)
    {
        yield return Wait.Seconds(SecondsOn);
        for (float alpha = 1; alpha > Faded; alpha -= Stage.TickSeconds)
        {
            sheet.Flourish.Alpha = alpha;
            yield return Wait.Frame;
        }
        sheet.Destroy();
    }
}

/// <summary>A mask to wear that is heard when it is put on.</summary>
public sealed class Maswear_MGF : MaskWear
{
    /// <summary>Heard when it is put on.</summary>
    [SoundKey] public string? effectSound;

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        base.OnPutOn(person, atOnce);
        if (!atOnce) iSystem.Audio.PlayOneShot(effectSound);
    }
}
