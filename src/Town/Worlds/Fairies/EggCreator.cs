namespace Wuvi.Worlds.Fairies;

/// <summary>
/// A belt on which an egg is painted. Each press of its button takes the egg one station to the right, where a box of paint comes down to
/// it; the box before goes up again. An egg that is taken off, or left here, keeps its look. Its clip "anim1" moves the belt.
/// </summary>
public sealed class EggCreator : IOTapTarget
{
    const float GlidingSpeed = 4, SecondsBeforeBox = 0.6f;

    /// <summary>The stations from left to right. An egg begins at the first.</summary>
    [Own] public List<Node> slotPosition = [];

    /// <summary>The boxes of the second station and all later ones.</summary>
    [Own] public List<EggColorPatternChange> Box = [];

    /// <summary>Heard when the belt moves, and at each press of the button.</summary>
    [SoundKey] public string? BeltSound, BtnTapSound;

    Link<EGG> carried;
    TimedTask? moving;

    /// <summary>What a finger has just touched, and where that stood.</summary>
    (Link<EGG> Egg, int Station) touched;

    /// <summary>What lies on it.</summary>
    public EGG? egg => carried;

    /// <summary>The station that the egg is at, or on its way to.</summary>
    public int states { get; private set; }

    public bool IsEggMoving => moving is { IsRunning: true };

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override bool IsAtRest => !IsEggMoving && base.IsAtRest;

    public override void Init()
    {
        base.Init();
        id = ID.EGG_CREATOR;
    }

    public override bool Suits(IObject thing) => thing is EGG;

    public override bool Accepts(IObject thing) => true;

    /// <summary>There is room for one egg: the one before it hops to the floor. What was only touched stays at its station.</summary>
    protected override void Receive(IObject thing)
    {
        MakeRoom();
        bool stays = thing == touched.Egg.Value && thing.IsOnlyTouched;
        Hold(thing, stays ? touched.Station : 0, atOnce: false);
        if (stays) LowerBox(atOnce: false);
    }

    public override void PutBack(IObject thing)
    {
        MakeRoom();
        Hold(thing, station: 0, atOnce: true);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child != egg) return;
        moving?.Stop();
        touched = (egg, states);
        (carried, states) = (null, 0);
        // Nobody paints an egg from afar. But a finger that only touches it may be tapping the box.
        this.OnceGone(child, () => Box.ForEach(box => box.Rise()));
    }

    /// <summary>A tap anywhere on it does what one on the button does, but one on an egg under a box is meant for that.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (egg?.IsOverlapPoint(point) == true && Box.Find(box => box.Egg == egg) is { } painter) return painter.OnTap(point, pointerId);
        BtnTap();
        return true;
    }

    /// <summary>The button. While the egg moves it only clicks.</summary>
    public void BtnTap()
    {
        iSystem.Audio.PlayOneShot(BtnTapSound);
        if (IsEggMoving) return;
        if (egg == null || states + 1 >= slotPosition.Count) ShowRefusal();
        else
        {
            states++;
            moving = Run(RightMovingEgg());
        }
    }

    /// <summary>An egg that has been everywhere shakes, for it wants to be taken; without an egg the belt itself does.</summary>
    public override void ShowRefusal() => (egg?.Node ?? Node).SayNo();

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(egg) ?? new JsonObject();
        node["name"] = Name;
        node["station"] = states;
        return node;
    }

    /// <summary>The egg is found at its station, and the box is down.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry("child") is not { } item) return;
        int station = Math.Clamp((int)(node.Number("station") ?? 0), 0, slotPosition.Count - 1);
        this.RestoreItem(item, Node, found =>
        {
            if (!Suits(found)) return;
            Hold(found, station, atOnce: true);
            LowerBox(atOnce: true);
        });
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (slotPosition.Count < 2) check.Mistake(nameof(slotPosition), "a belt needs two stations at least");
        if (Box.Count >= slotPosition.Count) check.Mistake(nameof(Box), "the first station has no box, each other one at most");
    }

    void MakeRoom()
    {
        if (egg is { } before) this.LetFallBefore(before);
    }

    void Hold(IObject newcomer, int station, bool atOnce)
    {
        newcomer.SetParent(this);
        (carried, states) = ((EGG)newcomer, station);
        newcomer.GlideOnto(PlaceOf(station), atOnce);
    }

    Vector3 PlaceOf(int station) => Node.ToLocal(slotPosition[station].Position);

    Steps RightMovingEgg()
    {
        iSystem.Audio.PlayOneShot(BeltSound);
        Get<Animator>()?.RestartIfItHas("anim1");
        egg!.MoveTo(PlaceOf(states), new(Easing.Linear, GlidingSpeed * Stage.TickSeconds), isLocal: true);
        if (Box.ElementAtOrDefault(states - 2) is { } before) before.Rise();
        while (egg is { IsMoving: true }) yield return Wait.Frame;
        yield return Wait.Seconds(SecondsBeforeBox);
        LowerBox(atOnce: false);
    }

    void LowerBox(bool atOnce)
    {
        if (egg is { } below) Box.ElementAtOrDefault(states - 1)?.Lower(below, Node.ToWorld(PlaceOf(states)), atOnce);
    }
}
