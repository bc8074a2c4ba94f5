using Wuvi.Characters.Animals;
using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>A hen that is put on its nest sits down, the door shuts, and an egg rolls out.</summary>
public sealed class HenCoop : IObject
{
    const float SecondsToSit = 0.5f, SecondsToLay = 3, SecondsToRest = 0.5f, BehindHen = 0.1f;

    /// <summary>Open in state 1.</summary>
    [Own] public IOAnimatedDoor door = null!;

    /// <summary>The nest on which the hen is put.</summary>
    [Own] public HenNest surface = null!;

    /// <summary>The egg that is laid.</summary>
    public Template egg = null!;

    /// <summary>The eggs roll out onto this, where they are seen; left out, they stay behind the hen.</summary>
    [Own] public EggGutter? gutter;

    /// <summary>Heard when an egg comes.</summary>
    [SoundKey] public string? eggLaySound;

    Link<IObject> child;

    /// <summary>Behind the door, and without an egg so far.</summary>
    int sitting, due;

    /// <summary>What she still had to lay when the child left; none if no hen was sitting.</summary>
    int? owed;

    public override void Init()
    {
        id = ID.HEN_COOP;
        surface.OnCharacterAttached += OnSettled;
        surface.OnCharacterRemoved += OnLeft;
    }

    /// <summary>Left in the middle of it, the hen lays at the next visit.</summary>
    public override void OnRoomReady()
    {
        if (owed > 0 && surface.Node.HeldObjects().Find(thing => thing is IHen) is { } hen) Run(LayEgg(hen));
        else if (owed != null) SetDoor(1);
        owed = null;
    }

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is IHen && surface.Suits(thing);

    public override bool Accepts(IObject thing) => door.CurrentState == 1 && surface.Accepts(thing);

    public override bool SeemsToTake(IObject thing) => thing is IHen;

    /// <summary>A hen that is let go anywhere before the open coop goes in.</summary>
    protected override void Receive(IObject hen)
    {
        if (hen.ReachesBelow(surface.Top)) hen.Position = hen.PositionAfterSettingBottom(surface.Top);
        surface.OnHandleInteractee(hen);
    }

    [Saved("busy", OnlyIfSet = true)]
    int? EggsToCome
    {
        get => sitting > 0 ? due : owed;
        set => owed = value;
    }

    void OnSettled(IObject thing)
    {
        if (thing is not IHen || surface.HasBroughtBack(thing)) return;
        child = thing;
        Run(LayEgg(thing));
    }

    void OnLeft(IObject thing)
    {
        if (thing is not IHen hen) return;
        if (child.Value == thing) child = null;
        hen.henAnimation.Play(Animal.Rest);
    }

    Steps LayEgg(Link<IObject> layer)
    {
        (layer.Value as IHen)?.henAnimation.Play("Sit");
        yield return Wait.Seconds(SecondsToSit);
        SetDoor(0);
        SetColliders(layer, false);
        sitting++;
        due++;
        try
        {
            yield return Wait.Seconds(SecondsToLay);
            due--;
            if (layer.Value is IHen { eggCount: > 0 } hen)
            {
                hen.eggCount--;
                Lay(layer.Value);
            }
            else layer.Value?.Node.SayNo();
            yield return Wait.Seconds(SecondsToRest);
        }
        finally
        {
            sitting--;
            if (IsLive)
            {
                SetColliders(layer, true);
                SetDoor(1);
            }
        }
    }

    void Lay(IObject hen)
    {
        var laid = this.ProduceFresh(egg, new(hen.Position.X, hen.Bottom, hen.Position.Z + BehindHen),
            thing => thing is Eggs);
        iSystem.Audio.PlayOneShot(eggLaySound);
        // Somebody may have lifted her off the nest just before the door shut. Then it lies where she is.
        if (hen.Parent != surface || gutter?.OnHandleInteractee(laid) != true) laid.OnReleased();
    }

    void SetDoor(int state)
    {
        door.SwitchTo(state);
    }

    /// <summary>Whoever has lifted her out in time keeps hold of her.</summary>
    void SetColliders(IObject? hen, bool on)
    {
        if (on || hen?.Parent == surface) hen?.ToggleAllColliders(on);
        door.ToggleAllColliders(on);
    }
}
