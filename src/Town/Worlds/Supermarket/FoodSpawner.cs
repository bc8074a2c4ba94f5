using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Supermarket;

/// <summary>Shows the picture of a food, and makes that. Arrows page through the pictures; each visit begins with another one.</summary>
public sealed class FoodSpawner : IObject, IStartsAnew
{
    const float Seconds = 2, PoofSeconds = 0.15f;

    /// <summary>Shows the picture of a food.</summary>
    [Own] public SpriteRenderer displaySpriteRenderer = null!;

    /// <summary>The pictures of the food, one for each of the "Items".</summary>
    public List<Sprite> displaySprites = [];

    /// <summary>The food that it makes, in the order of the pictures.</summary>
    public List<Template> Items = [];

    /// <summary>Heard when the food comes.</summary>
    [SoundKey] public string? spawnSound;

    /// <summary>Where it comes out.</summary>
    [Place] public Vector3 spawnPoint;

    /// <summary>Puffs when it comes.</summary>
    [Own] public Particles? poof;

    [Own] Animator? animator;
    int currentDisplayIndex;

    public override void Init()
    {
        isStatic = true;
        animator = Get<Animator>();
        currentDisplayIndex = Stage.Random.Next(displaySprites.Count);
        ChangeDisplaySprite(0);
    }

    /// <summary>For the arrows: so many pictures on, or back. After the last comes the first.</summary>
    public void ChangeDisplaySprite(int dir)
    {
        currentDisplayIndex = displaySprites.InRound(currentDisplayIndex + dir);
        displaySpriteRenderer.sprite = displaySprites[currentDisplayIndex];
    }

    /// <summary>For the button: makes the food that is shown now. Several may be on their way.</summary>
    public void SpawnItem() => Run(Spawn(Items[currentDisplayIndex]));

    public override bool OnTap(Vector2 point, int pointerId)
    {
        SpawnItem();
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        if (Items.Count == 0 || Items.Count != displaySprites.Count)
            check.Mistake(nameof(displaySprites), "it needs a picture for each of the \"Items\"");
    }

    Steps Spawn(Template item)
    {
        animator?.RestartIfItHas("anim1");
        yield return Wait.Seconds(Seconds);
        iSystem.Audio.PlayOneShot(spawnSound);
        poof?.Burst(7);
        yield return Wait.Seconds(PoofSeconds);
        var food = this.ProduceFresh(item, Node.ToWorld(spawnPoint), thing => Items.Exists(known => known.Guid == thing.PrefabGuid));
        this.LetFallBefore(food);
    }
}
