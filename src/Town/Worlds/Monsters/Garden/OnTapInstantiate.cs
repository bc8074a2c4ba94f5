using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>Hands out the things of a list in turn, one at a tap, until it has no more. At the next visit it is full again.</summary>
public sealed class OnTapInstantiate : IOTapTarget, IStartsAnew
{
    /// <summary>What it hands out.</summary>
    public List<Template> Items = [];

    /// <summary>Plays "anim1" when a thing comes and "anim0" when it is taken; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>Where the thing comes out.</summary>
    [Own] public OutputSlot parentTransform = null!;

    /// <summary>How many more it can give.</summary>
    public float limit = 6;

    /// <summary>The last of the things that it has given.</summary>
    public int currentIndex;

    /// <summary>Heard when a thing comes.</summary>
    [SoundKey] public string? spawnSound;

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
    }

    /// <summary>
    /// While one waits to be taken, or when all are given, it says no. The tap that has just taken one does not call for the next.
    /// </summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (parentTransform.WasEmptiedAt(point)) return false;
        if (limit <= 0 || Items.Count == 0 || !parentTransform.IsFree)
        {
            ShowRefusal();
            return true;
        }
        limit--;
        currentIndex = (currentIndex + 1) % Items.Count;
        iSystem.Audio.PlayOneShot(spawnSound);
        parentTransform.Give(Items[currentIndex]);
        animator?.Restart("anim1");
        return true;
    }

    /// <summary>What waited there at the last visit waits there still.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (iSystem.IsRestoring) animator?.PlayToEnd("anim1");
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        animator?.Play("anim0");
        if (child is IObject thing) this.HopOutIfOnlyTapped(thing);
    }
}
