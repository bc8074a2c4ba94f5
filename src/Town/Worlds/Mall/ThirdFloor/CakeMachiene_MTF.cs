using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Mall.ThirdFloor;

/// <summary>Shows one cake of many, and bakes a real one within three seconds: the one that is shown when it is done.</summary>
public sealed class CakeMachiene_MTF : IOTapTarget
{
    const float SecondsToBake = 3;
    const int Puffs = 9;

    /// <summary>The pictures of the cakes.</summary>
    public List<Sprite> cakeSpritesToChoose = [];

    /// <summary>The templates of the cakes, in the same order.</summary>
    public List<Template> cakes = [];

    /// <summary>The display that shows a cake.</summary>
    [Own] public SpriteRenderer visualSprite = null!;

    /// <summary>Over which place of its tray a cake comes out.</summary>
    [Own] public Node placePos = null!;

    /// <summary>The steam when a cake comes out.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>Plays "anim1" while it bakes, and "anim0" at rest.</summary>
    [Own] public Animator? anim;

    /// <summary>Heard while it bakes, with the button, and when the cake is there.</summary>
    [SoundKey] public string? machieneSound, buttonSound, spawnSound;

    Link<IOEatableItem> made;
    int baking;

    /// <summary>The cake on display.</summary>
    public int counter { get; set; }

    /// <summary>It is baking a cake.</summary>
    public bool selected { get; private set; }

    /// <summary>The last one that it has made.</summary>
    public IOEatableItem? spawnedCake => made;

    public override bool IsAtRest => baking == 0 && base.IsAtRest;

    public override void Init()
    {
        isStatic = true;
        counter = Stage.Random.Next(cakeSpritesToChoose.Count);
        UpdateCounter();
    }

    public void UpdateCounter()
    {
        counter = cakeSpritesToChoose.InRound(counter);
        visualSprite.sprite = cakeSpritesToChoose[counter];
    }

    public void Increase() => Step(1);

    public void Decrease() => Step(-1);

    public void Selected()
    {
        selected = true;
        Run(Bake());
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithOwed(this, Enumerable.Repeat(counter, baking));

    public override void FromJSON(JsonNode? node) => this.GiveOwed(node, placePos, cakes);

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (cakes.Count == 0 || cakes.Count != cakeSpritesToChoose.Count)
            check.Mistake(nameof(cakes), "it needs as many cakes as pictures, and at least one");
    }

    void Step(int by)
    {
        counter += by;
        UpdateCounter();
    }

    /// <summary>Several may be in the oven, and each takes its time. It comes to rest with the last.</summary>
    Steps Bake()
    {
        baking++;
        anim?.Restart("anim1");
        iSystem.Audio.PlayOneShot(machieneSound);
        iSystem.Audio.PlayOneShot(buttonSound);
        try
        {
            yield return Wait.Seconds(SecondsToBake);
        }
        finally
        {
            baking--;
        }
        if (baking == 0) anim?.Play("anim0");
        poofEffect?.Burst(Puffs);
        iSystem.Audio.PlayOneShot(spawnSound);
        this.MakeRoomAmong(other => cakes.Exists(kind => kind.Guid == other.PrefabGuid));
        var cake = this.GiveInto(placePos, cakes[counter]);
        cake.Squash(-3);
        made = cake as IOEatableItem;
        selected = baking > 0;
    }
}
