using Wuvi.Kit.Puzzles;

namespace Wuvi.Worlds.Museum;

/// <summary>The gem board. Each gem lights a lamp, and the last one sets off a feast of lights, for which all gems burst.</summary>
public sealed class AlienSpawner : IOTapTarget, IStartsAnew
{
    const float SecondsToBurst = 0.2f, SecondsToGlow = 0.2f, SecondsOfGlow = 10;

    /// <summary>What the gems burst into.</summary>
    [Own] public List<Particles> gemEffect = [];

    /// <summary>The lamps, for the gems in their order. The last gem has none.</summary>
    [Own] public List<Node> lights = [];

    /// <summary>The colour in which each glows at the end.</summary>
    public Tint[] lightMat = [];

    /// <summary>Heard when the last gem is in, and when a lamp goes on.</summary>
    [SoundKey] public string? SucessSound, lightOnSound;

    readonly Links<IObject> gemsList = new();
    [Own] List<SpriteRenderer> lightRenderers = [];
    [Own] List<GemSlot> slots = [];
    int slotFilledCount;

    public override void Init()
    {
        base.Init();
        slots = Node.GetAllBelow<GemSlot>(includeInactive: true);
        foreach (var slot in slots) slot.onSlotFilled += OnGemPlaced;
        foreach (var effect in gemEffect) effect.Clear();
        lightRenderers = [.. lights.Select(lamp => lamp.Get<SpriteRenderer>()!)];
        foreach (var lamp in lights) lamp.SetActive(false);
    }

    /// <summary>It shows what it wants: its empty places.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        foreach (var slot in slots)
            if (slot.Node.HeldObjects().Count == 0) slot.Squash(-1.5f);
        iSystem.Audio.PlayOneShot(lightOnSound);
        return true;
    }

    public void OnGemPlaced(IObject gem)
    {
        slotFilledCount++;
        gemsList.Add(gem);
        if (gem is IOGems { gem_Number: var number } && number > 0 && number <= lights.Count)
        {
            iSystem.Audio.PlayOneShot(lightOnSound);
            lights[number - 1].Show(true);
        }
        if (slotFilledCount < slots.Count) return;
        slotFilledCount = 0;
        iSystem.Audio.PlayOneShot(SucessSound);
        Run(Celebrate());
    }

    Steps Celebrate()
    {
        Get<Animator>()?.PlayIfItHas("anim1");
        yield return Wait.Seconds(SecondsToBurst);
        foreach (var effect in gemEffect) effect.Burst(12);
        foreach (var gem in gemsList) gem.Node.Destroy();
        gemsList.Clear();
        yield return Wait.Seconds(SecondsToGlow);
        foreach (var (lamp, colour) in lightRenderers.Zip(lightMat)) lamp.tint = colour;
        yield return Wait.Seconds(SecondsOfGlow);
        foreach (var lamp in lightRenderers)
        {
            lamp.tint = Tint.White;
            lamp.Node.SetActive(false);
        }
    }
}
