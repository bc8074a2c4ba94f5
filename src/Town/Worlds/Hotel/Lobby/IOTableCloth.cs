namespace Wuvi.Worlds.Hotel.Lobby;

/// <summary>
/// A table, or another piece of furniture, that wears the cloth which is let go on it. The cloth that it wore is thrown out: from a table
/// onto the floor before it, from anything else to its right.
/// </summary>
public sealed class IOTableCloth : IOSimple
{
    const float BeforeFoot = 0.4f, ToTheRight = 5;

    /// <summary>Where the cloth lies and where it hangs down; bare until it has one.</summary>
    [Own] public SpriteRenderer clothTop = null!, clothBottom = null!;

    /// <summary>Heard when it gets a cloth.</summary>
    [SoundKey] public string? clothChangeSound;

    /// <summary>Heard when a cloth throws another out.</summary>
    [SoundKey] public string? clothDropSound;

    Link<IOCloth> clothInstance;

    /// <summary>Holds the cloth that it wears, out of sight: what is seen is the table's own.</summary>
    [Own] Node laid = null!;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    /// <summary>Only cloths are meant for it, so it catches them from as high as small arms let them go.</summary>
    public override float CatchHeight => 4;

    public override void Init()
    {
        base.Init();
        id = ID.TABLE_CLOTH;
        onReleaseFilter.AddInteractors(ID.CLOTH);
        laid = new("laid", Node);
        laid.SetActive(false);
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isStatic ? null : base.OnPointerDown(point, pointerId);

    public override bool Suits(IObject thing) => thing is IOCloth;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var before = clothInstance.Value;
        PutBack(thing);
        iSystem.Audio.PlayOneShot(clothChangeSound);
        if (before != null) ThrowOut(before);
    }

    public override void PutBack(IObject thing)
    {
        var cloth = (IOCloth)thing;
        clothInstance = cloth;
        (clothTop.sprite, clothBottom.sprite) = (cloth.topSprite, cloth.bottomSprite);
        cloth.SetParent(this, laid);
        cloth.GlideOnto(default, atOnce: true);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(clothInstance);

    public override void FromJSON(JsonNode? node) => this.RestoreChild(node);

    void ThrowOut(IOCloth cloth)
    {
        cloth.SetParent(null);
        cloth.Position = cloth.PositionAfterSettingBottom(Top).SetX(MainCollider.Bounds.Centre.X);
        if (isTable) this.LetFallBefore(cloth, Bottom - BeforeFoot);
        else
        {
            // Not beyond the room's end, and down onto the floor when it is there.
            var ground = OwnFloor;
            float x = Math.Min(cloth.Position.X + ToTheRight, ground.rightLimit - cloth.Width);
            var flight = new LerpFunction(Easing.Linear, 2 * Stage.TickSeconds);
            flight.OnFinish += thrown => this.LetFallBefore(thrown, Bottom);
            cloth.MoveTo(new(x, cloth.Position.Y, ground.GetZOrder(ground.Bottom)), flight);
        }
        iSystem.Audio.PlayOneShot(clothDropSound);
    }
}
