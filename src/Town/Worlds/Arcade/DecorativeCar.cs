using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Arcade;

/// <summary>A model's body, with places for notes, flowers and balloons.</summary>
public sealed class DecorativeCar : StickyPlaces
{
    /// <summary>The places, in the order in which they fill.</summary>
    [Own] public List<Node> slots_on_car = [];

    /// <summary>Heard whenever something is to stick to it, also when there is no place left.</summary>
    [SoundKey] public string? attachSound = "flower balloon sticking";

    protected override List<Node> Places => slots_on_car;

    public override void Init()
    {
        base.Init();
        id = ID.CAR;
        onReleaseFilter.AddInteractors(ID.STICKYNOTES, ID.FLOWER, ID.BALLOON);
    }

    public override bool Suits(IObject thing) => thing.id is ID.STICKYNOTES or ID.FLOWER or ID.BALLOON;

    public override bool Accepts(IObject thing) => FreePlace != null;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(attachSound);
        Stick(thing, FreePlace);
    }

    public override void PutBack(IObject thing) => Stick(thing, FreePlace, atOnce: true);

    public override void ShowRefusal()
    {
        iSystem.Audio.PlayOneShot(attachSound);
        base.ShowRefusal();
    }

    /// <summary>All that sticks to it falls down again where it came from; what a machine has made is gone.</summary>
    public void TakeOff()
    {
        foreach (var thing in Child.ToList())
        {
            thing.SetParent(null);
            if (thing is IOSimple { respawnable: false }) thing.DestroySceneObject();
            // One that was found here when the room opened knows no other place, and would stick again.
            else if (thing is not StickyNotes { pos: var home } || MainCollider.Bounds.Contains(home.AsVector2()))
                this.LetFallBefore(thing);
            else
            {
                thing.Position = home;
                thing.OnReleased();
            }
        }
    }
}
