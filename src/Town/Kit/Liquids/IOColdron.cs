using Wuvi.Kit.Food;

namespace Wuvi.Kit.Liquids;

/// <summary>
/// A magic cauldron. Food that is thrown in gives the brew its colour, a bottle held over it tints it, and a glass held over it fills with
/// something that glows.
/// </summary>
public class IOColdron : IObject, ILiquidFiller
{
    const float StepInFront = 0.35f;

    /// <summary>The colour that vessels get: that of the last food, whatever has tinted the brew since.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The pattern that the brew has in a glass.</summary>
    public Sprite? liquidMat;

    /// <summary>Heard when a glass begins to fill.</summary>
    [SoundKey] public string? pourSound;

    /// <summary>Heard from when a clip calls for it.</summary>
    public AudioObject BubbleBoilSound = new();

    /// <summary>It cooks food. Otherwise it refuses it.</summary>
    public bool iscookingpot;

    /// <summary>The layers of the brew, which change colour one after the other.</summary>
    [Own] public List<SpriteRenderer> liquidSprites = [];

    /// <summary>Heard when food falls in.</summary>
    [SoundKey] public string? dropsound;

    [Own] AudioSource audioS = null!;
    TimedTask? cooking;

    /// <summary>What the brew is turning into just now. That is saved, for whoever leaves meanwhile.</summary>
    Tint? coming;

    /// <summary>A glass has made its sound, and has not left since.</summary>
    public bool isPouringSoundPlayed { get; set; }

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.COLDRON;
        onReleaseFilter.AddInteractors(ID.GLASS, ID.SIMPLE);
        Log.Info("Coldron!!");
        audioS = Node.Add<AudioSource>();
        foreach (var layer in liquidSprites) layer.tint = liquidColor;
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    public override bool Suits(IObject thing) => iscookingpot && thing is IOEatableItem;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It says no to whatever else goes into a mouth, too.</summary>
    public override bool SeemsToTake(IObject thing) => thing is IOMouthful;

    protected override void Receive(IObject thing)
    {
        Log.Info($"{thing.Name}eatableitem");
        var food = (IOEatableItem)thing;
        liquidColor = food.SoupColour;
        cooking = Run(ChangeColor(liquidColor));
        iSystem.Audio.PlayOneShot(dropsound);
        food.TryDestroyEatable();
    }

    public override bool Obstructs(IObject thing) => !thing.IsCharacter && !thing.ReachesBelow(FootOfFront);

    protected override float FootOfFront => Math.Min(Position.Y, OwnFloor.Top) - StepInFront;

    /// <summary>While it is itself carried: a bottle that it passes tints it.</summary>
    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IORotatingFiller bottle) return base.OnHoverEnter(interactor);
        Run(ChangeColor(bottle.liquidColor));
        return true;
    }

    /// <summary>Each layer takes about a second.</summary>
    public Steps ChangeColor(Tint newColor)
    {
        coming = newColor;
        try
        {
            foreach (var layer in liquidSprites)
            {
                for (float seconds = 0; seconds < 1; seconds += Stage.TickSeconds)
                {
                    layer.tint = Tint.Lerp(layer.tint, newColor, seconds);
                    yield return Wait.Frame;
                }
            }
        }
        finally
        {
            if (coming == newColor) coming = null;
        }
    }

    /// <summary>The colour stays as it is by now.</summary>
    public void StopCooking()
    {
        cooking?.Stop();
        cooking = null;
    }

    /// <summary>A glass has left.</summary>
    public void StopFilling()
    {
        isPouringSoundPlayed = false;
        iSystem.Audio.Stop();
    }

    /// <summary>For clips' events.</summary>
    public void PlayBoilSound()
    {
        if (iSystem.Audio.GetAudioClip(BubbleBoilSound.Key) is { } clip) audioS.Play(clip, BubbleBoilSound.volume, BubbleBoilSound.loop);
        else audioS.Stop();
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["liquid"] = liquidColor.ToHex();
        node["brew"] = new JsonArray([.. liquidSprites.Select(layer => JsonValue.Create((coming ?? layer.tint).ToHex()))]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        liquidColor = Pouring.ParseLiquid(node.Text("liquid")) ?? liquidColor;
        foreach (var (layer, colour) in liquidSprites.Zip(node.Items("brew"))) layer.tint = Pouring.ParseLiquid($"{colour}") ?? liquidColor;
    }
}
