namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>
/// A belt that carries things to its end and drops them there. People and chairs come down at its foot, unless it is for people alone.
/// Its clips are "anim0", at rest, and "anim1", with something on it.
/// </summary>
public class IOConveyorBelt : IOTapTarget
{
    const float WayInATick = 0.05f, BeyondEnd = 0.2f, AboveFoot = 0.3f, BesideBelt = 0.1f, DropStep = 0.05f, BoardingStep = 0.1f;
    const int PlacesToLand = 8;

    /// <summary>How far above the upper edge of its box things stand on it.</summary>
    [Span] public float level;

    /// <summary>Something beside the belt: it plays "on" for what comes from its left, and "off" after the last.</summary>
    [Own] public Animator? anim;

    /// <summary>A lamp that plays "anim1" while something is on the belt, and else "anim0".</summary>
    [Own] public Animator? lightAnim;

    /// <summary>Whether the belt moves.</summary>
    public bool isOn = true;

    /// <summary>It takes people and nothing else.</summary>
    public bool handleCharacterOnly;

    /// <summary>What has left it comes down at a free place near its end, and not right there.</summary>
    public bool landOnNearBy;

    /// <summary>What has passed its right end is offered to this first.</summary>
    public Link<IEntity> next;

    /// <summary>Heard while something is on it.</summary>
    [SoundKey] public string? sound;

    /// <summary>What is on it. While it runs, no finger gets that.</summary>
    public readonly Links<IObject> list = new();

    [Own] Node contents = null!;
    [Own] AudioSource voice = null!;
    [Own] Animator? beltAnim;
    [Own] IEMovingConveyorBelt? movingBelt;

    public override Aim Aim => Aim.Into;

    public override float CatchHeight => 2;

    float Surface => Top + level;

    public override void Init()
    {
        base.Init();
        id = ID.CONVEYOR_BELT;
        beltAnim = Get<Animator>();
        movingBelt = Node.GetBelow<IEMovingConveyorBelt>();
        voice = Node.Add<AudioSource>();
    }

    public override bool Suits(IObject thing) => handleCharacterOnly ? thing.IsCharacter : !thing.IsCharacter && thing.id != ID.CHAIR;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        AddIObject(thing);
        if (!voice.IsPlaying) iSystem.Audio.PlayOn(voice, sound, endlessly: true);
        thing.MoveTo(thing.PositionAfterSettingBottom(Surface), new(Easing.Linear, BoardingStep));
    }

    public override void PutBack(IObject thing)
    {
        AddIObject(thing);
        thing.Position = thing.PositionAfterSettingBottom(Surface);
    }

    public override bool Obstructs(IObject thing) => !handleCharacterOnly && !Suits(thing) && !thing.ReachesBelow(Bottom);

    public override void IUpdate()
    {
        base.IUpdate();
        if (isOn) MoveBelt(WayInATick, 0);
        if (list.Count == 0) Rest();
    }

    public virtual void MoveBelt(float x, float y)
    {
        // Empty, it begins anew, or in a long visit it would get so far away that numbers are too coarse for it.
        if (list.Count == 0) contents.LocalPosition = contents.LocalPosition.SetX(0).SetY(0);
        else contents.Position += new Vector3(x, y, 0);
        movingBelt?.Move(x);
        BeltMoved();
    }

    /// <summary>Lets go what has passed an end.</summary>
    public virtual void BeltMoved()
    {
        for (int i = list.Count - 1; i >= 0; i--)
        {
            var rider = list[i];
            if (rider.Right < Left - BeyondEnd) LetGo(rider, Surface, -BesideBelt);
            else if (rider.Left > Right + BeyondEnd && next.Value?.OnHandleInteractee(rider) != true)
                LetGo(rider, Bottom + AboveFoot, BesideBelt);
        }
    }

    /// <summary>The ordinary drop, onto whatever lies below.</summary>
    public void OnLanded(IObject thing) => thing.OnReleased();

    public void LandOnNearBy(IObject thing) => OwnFloor.LetFall(thing, Enumerable.Range(0, PlacesToLand)
        .Select(_ => new Vector2(thing.Position.X + Stage.RandomBetween(-0.2f, 0.6f), Bottom - Stage.RandomBetween(0.3f, 1.6f))));

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject rider || !list.Remove(rider)) return;
        rider.TouchCollider.Enabled = true;
        if (list.Count > 0) return;
        anim?.RestartIfItHas("off");
        Rest();
    }

    /// <summary>People are not written here: they remember what holds them.</summary>
    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChildren(this, contents);

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, contents, PutBack);
    }

    protected override void Awake()
    {
        base.Awake();
        contents = new(nameof(contents), Node) { LocalPosition = new(0, 0, -0.01f) };
    }

    void AddIObject(IObject thing)
    {
        if (Position.X >= thing.Position.X) anim?.PlayIfItHas("on");
        beltAnim?.PlayIfItHas("anim1");
        lightAnim?.PlayIfItHas("anim1");
        thing.SetParent(this, contents);
        thing.LocalPosition = thing.LocalPosition.SetZ(0);
        thing.TouchCollider.Enabled = !isOn;
        list.Add(thing);
    }

    void LetGo(IObject rider, float foot, float behind)
    {
        rider.SetParent(null);
        rider.MoveTo(rider.PositionAfterSettingBottom(foot).SetZ(Position.Z + behind),
            new(Easing.EaseOutBounce, DropStep) { playGroundHitSound = true, OnFinish = landOnNearBy ? LandOnNearBy : OnLanded });
    }

    void Rest()
    {
        beltAnim?.PlayIfItHas("anim0");
        lightAnim?.PlayIfItHas("anim0");
        if (voice.IsPlaying) voice.Stop();
    }
}
