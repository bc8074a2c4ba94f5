using Wuvi.Kit.HidingPlaces;

namespace Wuvi.Worlds.Beach;

/// <summary>A skull of stone with a socket for each of its stones. When all are in, it opens its mouth and shows what it guards.</summary>
public sealed class Skull_Pirate : IObject, IStartsAnew
{
    const float FadePerTick = 0.01f;

    /// <summary>The sockets, in the order of the stones' numbers.</summary>
    [Own] public List<Node> slots = [];

    /// <summary>What is seen, and can be touched, only in the end.</summary>
    [Own] public List<Node> hiddenelements = [];

    /// <summary>Heard when a stone goes in, and when one fades away.</summary>
    [SoundKey] public string? objectHandleSound, disappearSound;

    readonly Links<IObject> placed = new();

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        (id, isStatic) = (ID.SKULL, true);
        onReleaseFilter.AddInteractors(ID.STONE);
        foreach (var hidden in hiddenelements) hidden.Show(false);
    }

    public override bool Suits(IObject thing) => thing is IOStone;

    public override bool Accepts(IObject thing) => SocketOf(thing)?.HeldObjects().Count == 0;

    protected override void Receive(IObject thing)
    {
        iSystem.Audio.PlayOneShot(objectHandleSound);
        thing.SetParent(this, SocketOf(thing));
        thing.GlideOnto(-Vector3.UnitZ * 0.1f, atOnce: false);
        thing.isStatic = true;
        placed.Add(thing);
        if (placed.Count == slots.Count) Run(Reveal());
    }

    /// <summary>A tap shows which sockets are empty.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (placed.Count == slots.Count) return false;
        foreach (var socket in slots.Where(socket => socket.HeldObjects().Count == 0)) socket.SayNo();
        return true;
    }

    Node? SocketOf(IObject stone) => slots.ElementAtOrDefault(((IOStone)stone).stonenumber);

    Steps Reveal()
    {
        yield return Wait.Until(() => !placed.Any(stone => stone.IsMoving));
        Get<Animator>()?.Play("anim1");
        foreach (var hidden in hiddenelements) hidden.Show(true);
        foreach (var stone in placed)
        {
            iSystem.Audio.PlayOneShot(disappearSound);
            yield return Wait.For(Tween(FadePerTick, progress => stone.Node.Flourish.Alpha = 1 - progress));
        }
        TouchCollider.Enabled = false;
    }
}
