namespace Wuvi.Worlds.Monsters.Den;

/// <summary>A place for one record. On an instrument the record plays for as long as it lies there: that is state 1, silence 0.</summary>
public class IOCDHolder : IOSimpleTap
{
    const float DegreesATick = 2.5f;

    /// <summary>Where the record's pivot goes; a third number is its depth.</summary>
    [Place] public Vector3 holdPoint = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>Whether it plays the record.</summary>
    public bool isInstrument;

    /// <summary>Seen while there is music.</summary>
    [Own] public Particles? particles;

    [Own] AudioSource music = null!;
    Link<IOGramophoneCD> cd;

    protected IOGramophoneCD? Record => cd.Value;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        music = Node.Add<AudioSource>();
        base.Init();
        (id, isStatic) = (ID.CD_HOLDER, true);
    }

    public override bool Suits(IObject thing) => thing is IOGramophoneCD;

    public override bool OnTap(Vector2 point, int pointerId) => false;

    /// <summary>The record turns, and only its picture does.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (currentState == 1 && Record is { IsMoving: false } record)
            record.Node.Flourish.Turn = (record.Node.Flourish.Turn + DegreesATick) % 360;
    }

    public override bool Accepts(IObject thing) => Record == null;

    protected override void Receive(IObject thing) => Hold((IOGramophoneCD)thing, atOnce: false);

    public override void PutBack(IObject thing) => Hold((IOGramophoneCD)thing, atOnce: true);

    public override void OnChildRemoved(IEntity child)
    {
        if (child != Record) return;
        child.Node.Flourish.Turn = 0;
        cd = null;
        if (isInstrument) ChangeTo(0);
    }

    public override JsonNode ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(Record)!;

    /// <summary>One that the child has stopped stays silent.</summary>
    public override void FromJSON(JsonNode? node)
    {
        this.RestoreChild(node);
        base.FromJSON(node);
        if (Record == null) ChangeTo(0);
    }

    protected override void AnnounceState()
    {
        base.AnnounceState();
        bool plays = currentState == 1 && Record != null;
        particles?.playing = plays;
        music.Stop();
        if (plays && Record!.tune is { } tune) music.Play(tune, 1, endlessly: true);
    }

    void Hold(IOGramophoneCD record, bool atOnce)
    {
        record.SetParent(this);
        cd = record;
        var rest = record.Get<RestPoint>() is { isHandle: false } point ? point.restPoint : default;
        record.GlideOnto(holdPoint - new Vector3(rest, 0), atOnce);
        if (isInstrument) ChangeTo(1);
    }
}
