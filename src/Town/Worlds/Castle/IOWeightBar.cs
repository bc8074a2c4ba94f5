/*
 * Takes one character at a time and keeps her from OnHandleInteractee until OnChildRemoved. The
 * first parents her to the bar, stops the animator and shows a random sprite; the second resets
 * her rotation and scale and sets the animator going again. Both rely on the link to her: while it
 * is set, nobody else is taken.
 */
namespace Wuvi.Worlds.Castle;

/// <summary>A measuring bar. Whoever is put before it, young or old, gets a reading by chance.</summary>
public sealed class IOWeightBar : IEWall, IStartsAnew
{
    const float BeforeBar = 0.3f, ToTheLeft = 0.33f;

    /// <summary>The readings.</summary>
    public List<Sprite> sprites = [];

    /// <summary>The sound of each.</summary>
    [SoundKey] public List<string> RandomSounds = [];

    /// <summary>How high people stand there.</summary>
    [Place] public float localY;

    /// <summary>Shows the reading.</summary>
    [Own] public SpriteRenderer mainSprite = null!;

    Link<IObject> child;
    [Own] Animator? animator;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.HEIGHT_MEASUREMENT;
        animator = Get<Animator>();
    }

    public override bool Suits(IObject thing) => IsMeasured(thing);

    public override bool SeemsToTake(IObject thing) => IsMeasured(thing);

    public override bool OnHandleInteractee(IObject interactee)
    {
        Log.Info("OnHandle WeightBar");
        // The last test refuses whoever the bar itself hangs on, since parenting her to it would
        // close a loop.
        if (child.Value != null || !IsMeasured(interactee) || Node.Parent == interactee.Node) return false;
        child = interactee;
        interactee.SetParent(this);
        var feet = interactee.PositionAfterSettingBottom(Node.ToWorld(new(0, localY, 0)).Y);
        interactee.MoveTo(new(Node.Position.X - ToTheLeft, feet.Y, Node.Position.Z - BeforeBar));
        animator?.Enabled = false;
        if (sprites.Count == 0) return true;
        int reading = Stage.Random.Next(sprites.Count);
        mainSprite.sprite = sprites[reading];
        // Sounds pair with sprites by index: with three sprites and two sounds, reading 2 gives
        // null, not an exception.
        if (!iSystem.IsRestoring) iSystem.Audio.PlayOneShot(RandomSounds.ElementAtOrDefault(reading));
        return true;
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        // Another leaver must not free the bar while its character still stands there.
        if (leaver is not IObject someone || someone != child.Value) return;
        child = null;
        (someone.LocalRotation, someone.LocalScale) = (0, Vector2.One);
        animator?.Enabled = true;
        animator?.PlayIfItHas("anim0");
    }

    /// <summary>
    /// The "or" joins the two ids within the pattern, so IsCharacter is required for both.
    /// </summary>
    static bool IsMeasured(IObject thing) => thing.IsCharacter && thing.id is ID.CHARACTER or ID.BABY_CHARACTER;
}
