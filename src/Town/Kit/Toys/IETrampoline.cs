using Wuvi.Characters;

namespace Wuvi.Kit.Toys;

/// <summary>People bounce on it side by side, for as long as they are left there.</summary>
public sealed class IETrampoline : IObject
{
    /// <summary>After so many landings a jumper goes on in silence, for the sake of the parents.</summary>
    const int HeardLandings = 6;

    /// <summary>Whoever is held by the head over something so low has the feet this far below it.</summary>
    const float Dangling = 0.6f;

    const string Jumping = "Jumping on Trempoline";

    /// <summary>Where the jumpers land; a third number is their depth.</summary>
    [Place] public List<Vector3> places = [];

    /// <summary>Heard at a landing.</summary>
    [SoundKey] public string sound = "";

    readonly Dictionary<Vector3, Link<IEntity>> child = [];

    public override Aim Aim => Aim.At;

    public override void Init() => id = ID.TRAMPOLINE;

    public override bool OnHandleInteractee(IObject interactee)
    {
        var free = places.FindAll(place => child.GetValueOrDefault(place).Value == null);
        if (interactee is not CharacterBehaviour jumper || jumper.ReachesBelow(Bottom - Dangling) || free.Count == 0) return false;
        jumper.SetParent(this);
        var place = free.MinBy(one => Math.Abs(one.X - jumper.LocalPosition.X));
        child[place] = jumper;
        jumper.MoveTo(place, new LerpFunction(Easing.Linear, 0.1f), isLocal: true);
        Run(Jump(jumper));
        return true;
    }

    public override bool SeemsToTake(IObject thing) => thing.IsCharacter;

    public override bool OnObstructInteractee(IObject interactee) => this.SendInFront(interactee);

    public override void OnChildRemoved(IEntity leaver)
    {
        foreach (var (place, jumper) in child)
            if (jumper.Value == leaver) child.Remove(place);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Give(isHeard: true);
        return true;
    }

    /// <summary>The clip does the flying, so the jumper can be caught where it lands.</summary>
    Steps Jump(Link<CharacterBehaviour> jumper)
    {
        yield return Wait.Frame;
        for (int landing = 0; jumper.Value is { } one && one.Parent == this; landing++)
        {
            one.animator.Restart(Jumping);
            Give(landing < HeardLandings);
            for (int left = Stage.TicksIn(one.animator.Length); left > 0; left--)
            {
                if (jumper.Value?.Parent != this) yield break;
                yield return Wait.Frame;
            }
        }
    }

    void Give(bool isHeard)
    {
        Get<Animator>()?.Restart("anim0");
        if (isHeard) PlaySound(sound);
    }
}
