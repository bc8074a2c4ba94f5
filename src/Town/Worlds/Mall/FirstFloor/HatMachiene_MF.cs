using Wuvi.Characters.Wearables;
using Wuvi.Characters.Wearables.Heads;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>
/// Puts a sticker on a hat. The arrows call "Increase" and "Decrese", the make button "MakeHat". It passes for a person, so that whatever
/// is worn is offered to it.
/// </summary>
public sealed class HatMachiene_MF : IOTapTarget
{
    const int Puffs = 9;
    const float SecondsAtDoor = 0.5f;

    /// <summary>The stickers that it can put on a hat.</summary>
    public List<Sprite> stickers = [];

    /// <summary>Shows the chosen sticker.</summary>
    [Own] public SpriteRenderer hatSticker = null!;

    /// <summary>Plays "anim0" at rest and "anim1" when a hat is made.</summary>
    [Own] public Animator machieneAnim = null!;

    /// <summary>Where a hat is put in, and where it comes to rest.</summary>
    [Own] public Node placePos = null!, tarPos = null!;

    /// <summary>Puffs when a hat is made.</summary>
    [Own] public Particles? poof;

    /// <summary>Heard when a hat is made.</summary>
    [SoundKey] public string? spawnSound;

    Link<IObject> inserted;

    public IObject? hat => inserted;

    /// <summary>A hat has gone in.</summary>
    public bool choosed { get; private set; }

    /// <summary>The number of the chosen sticker.</summary>
    public int counter { get; private set; }

    /// <summary>The sticker of the hat that was made last.</summary>
    public SpriteRenderer? attachedSticker => (hat as StickerHat_MF)?.sticker;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.CHARACTER, true);
        machieneAnim.Play("anim0");
        UpdateCounter();
    }

    public override bool Suits(IObject thing) => thing is HeadWear;

    public override bool Accepts(IObject thing) => true;

    /// <summary>It says no to all else that people wear.</summary>
    public override bool SeemsToTake(IObject thing) => thing is Wearable or Garment;

    protected override void Receive(IObject thing)
    {
        if (hat is { } before) this.LetFallBefore(before);
        Insert(thing);
        thing.MoveAlong(Positioning(thing));
    }

    public override void PutBack(IObject thing)
    {
        Insert(thing);
        thing.LocalPosition = PlaceOf(tarPos);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == hat)
        {
            inserted = null;
            machieneAnim.Play("anim0");
        }
        base.OnChildRemoved(child);
    }

    public void Increase() => Choose(counter + 1);

    public void Decrese() => Choose(counter - 1);

    public void UpdateCounter()
    {
        counter = stickers.InRound(counter);
        hatSticker.sprite = stickers[counter];
    }

    /// <summary>The hat gets the design on show. One that has no room for a sticker stays as it is.</summary>
    public void MakeHat()
    {
        if (hat == null)
        {
            ShowRefusal();
            return;
        }
        attachedSticker?.sprite = hatSticker.sprite;
        poof?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(spawnSound);
        machieneAnim.Restart("anim1");
        hat.Squash(-3);
    }

    [Saved("state")]
    int Chosen
    {
        get => counter;
        set => Choose(value);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(hat);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        this.RestoreChild(node);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (stickers.Count == 0) check.Mistake(nameof(stickers), "it needs one design at least");
        check.NeedsClip(nameof(machieneAnim), machieneAnim, "anim0", "anim1");
    }

    void Choose(int design)
    {
        counter = design;
        UpdateCounter();
    }

    void Insert(IObject thing)
    {
        thing.SetParent(this);
        (inserted, choosed) = (thing, true);
    }

    Vector3 PlaceOf(Node spot) => Node.ToLocal(spot.Position);

    Steps Positioning(IObject newcomer)
    {
        Link<IObject> moving = newcomer;
        foreach (var (spot, seconds) in ((Node, float)[])[(placePos, SecondsAtDoor), (tarPos, 0)])
        {
            var (from, to) = (newcomer.LocalPosition, PlaceOf(spot));
            yield return Wait.For(Tween(LerpSpeed * Stage.TickSeconds, progress =>
                moving.Value?.LocalPosition = Vector3.Lerp(from, to, progress).SetZ(to.Z)));
            yield return Wait.Seconds(seconds);
        }
    }
}
