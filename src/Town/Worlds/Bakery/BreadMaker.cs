using Wuvi.Kit.Cooking;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// Makes some bread of every ball of dough that is put into it, and the baked form of any other food that has one.
/// Its clips, if it has any, are "anim0", at rest, and "anim1", baking.
/// </summary>
public sealed class BreadMaker : IOBasket
{
    const float BakingSeconds = 3;

    /// <summary>The breads that dough may become.</summary>
    public List<Template> Items = [];

    /// <summary>Heard when a bread is done.</summary>
    [SoundKey] public string? dingSound;

    /// <summary>Shows it at work.</summary>
    [Own] public Animator? animator;

    readonly Links<IObject> baking = new();

    protected override void Receive(IObject thing)
    {
        // Used up in here, it comes back raw, and only lies there until a finger has had it.
        if (thing.ComesBackRaw()) ((IOSimple)thing).IsFresh = true;
        else if (IsRaw(thing)) Bake(thing);
        TakeIn(thing);
    }

    /// <summary>What was baking goes on, and what was done is not baked again.</summary>
    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var thing in Child)
            if (IsRaw(thing) && thing is not IOSimple { IsFresh: true }) Bake(thing);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (Items.Count == 0) check.Mistake(nameof(Items), "it bakes nothing: name some breads");
    }

    static bool IsRaw(IObject thing) => thing is IODough or IOEatableAdvanced { preparedEatablePrefab: not null };

    void Bake(IObject raw)
    {
        if (baking.Contains(raw)) return;
        if (raw is IODough) Log.Info("Dough");
        baking.Add(raw);
        animator?.Play("anim1");
        Run(MakeBread(raw));
    }

    /// <summary>Side by side, so that none hides another.</summary>
    void TakeIn(IObject thing)
    {
        base.Receive(thing);
        if (Child.Count == 1) return;
        foreach (var (place, held) in Child.OrderBy(held => held.MiddleAtRest.X).ToList().Index())
        {
            var (box, foot) = (held.FinalBox, (slot ?? Node).Position.Y);
            float middle = float.Lerp(Left + box.Size.X / 2, Right - box.Size.X / 2, place / (Child.Count - 1f));
            var seat = held.Node.Parent!.ToLocal(new(middle - box.Centre.X, foot - box.Bottom, 0));
            held.MoveTo(seat.SetZ(held.LocalPosition.Z), isLocal: true);
        }
    }

    Steps MakeBread(Link<IObject> dough)
    {
        yield return Wait.Seconds(BakingSeconds);
        // Pulled out half baked, it is done as soon as it is let go.
        while (dough.Value is { IsSelected: true }) yield return Wait.Frame;
        if (dough.Value is { } raw)
        {
            baking.Remove(raw);
            // Somebody may have eaten it raw.
            if (raw is not IOSimple { IsAway: true })
                TakeOut(raw, (raw as IOEatableAdvanced)?.preparedEatablePrefab ?? Items.GetRandomElement());
        }
        if (baking.Count == 0) animator?.Play("anim0");
    }

    void TakeOut(IObject raw, Template template)
    {
        var (holder, foot, wasHere) = (raw.Parent, raw.Bottom, Child.Contains(raw));
        var bread = this.Produce(template, raw.Position);
        bread.Position = bread.PositionAfterSettingBottom(foot);
        if (raw is IOEatableAdvanced food) food.TryDestroyEatable();
        else
        {
            raw.SetParent(null);
            raw.DestroySceneObject();
        }
        // Hands and shelves take it as they took the dough; it may be too large for all of them.
        if (wasHere && Accepts(bread)) TakeIn(bread);
        else if (wasHere || holder?.OnHandleInteractee(bread) != true) bread.OnReleased();
        if (bread is IOSimple done) done.IsFresh = true;
        bread.Squash(-3);
        iSystem.Audio.PlayOneShot(dingSound);
        Log.Info("bread made");
    }
}
