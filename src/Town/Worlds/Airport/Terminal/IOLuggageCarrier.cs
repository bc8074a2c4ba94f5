using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A hatch in which luggage and people disappear: people are in the drawer then, and luggage comes back where it began.</summary>
public sealed class IOLuggageCarrier : IOTapTarget
{
    const float NearEnough = 0.001f;

    /// <summary>It refuses what is wider, higher or larger than itself.</summary>
    public bool MatchWidth = true, MatchHeight = true, MatchArea = true;

    /// <summary>It takes people and no luggage, or luggage and no people.</summary>
    public bool characterOnly, luggageOnly;

    /// <summary>Where things shrink to.</summary>
    [Place] public Vector2 center;

    /// <summary>Heard as it swallows something.</summary>
    [SoundKey] public string? swallowSound;

    [Own] Animator? animator;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        base.Init();
        id = ID.LUGGAGECARRIER;
        animator = Get<Animator>();
    }

    public override bool Suits(IObject thing) => thing is IOLuggage ? !characterOnly : thing.IsCharacter && !luggageOnly;

    public override bool Accepts(IObject thing)
    {
        var size = thing.InteracteeCollider.Bounds.Size;
        return !thing.IsComingBack && !(MatchHeight && Height < size.Y) && !(MatchWidth && Width < size.X)
            && !(MatchArea && Width * Height < size.X * size.Y);
    }

    /// <summary>Who stands on the floor before it is not meant for it.</summary>
    public override float LowestFootOf(IObject thing) => Bottom;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        animator?.RestartIfItHas("anim1");
        iSystem.Audio.PlayOneShot(swallowSound);
        thing.MoveAlong(ScaleDown(thing));
    }

    /// <summary>Half swallowed, it is found before the hatch.</summary>
    public override void PutBack(IObject thing) => this.LetFallBefore(thing);

    /// <summary>It swells a little, and then shrinks away. No finger gets it meanwhile.</summary>
    public Steps ScaleDown(IObject thing)
    {
        var startScale = thing.FinalScale;
        thing.TouchCollider.Enabled = false;
        try
        {
            for (float t = 0; t < 1;)
            {
                t += Stage.TickSeconds;
                thing.LocalPosition = Vector3.Lerp(thing.LocalPosition, new(center, thing.LocalPosition.Z), Math.Clamp(t, 0, 1));
                thing.LocalScale = startScale * Math.Max(NearEnough, Easing.EaseInBack(1, 0, Math.Min(1, t)));
                yield return Wait.Frame;
            }
        }
        finally
        {
            if (!thing.IsDestroyed) (thing.LocalScale, thing.TouchCollider.Enabled) = (startScale, true);
        }
        thing.Passengers().SendHome();
        if (!thing.IsCharacter) this.Swallow(thing);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this);

    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, PutBack);
}
