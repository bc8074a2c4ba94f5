using Wuvi.Characters.Parts;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>
/// Makes magic wands. Arrows change the head and the body that its window shows, and the done button makes that very wand. The next one
/// comes when it has been taken.
/// </summary>
public sealed class FairyWandCreator : IOTapTarget
{
    const float Lying = 90;

    /// <summary>What there is to choose from.</summary>
    public List<Sprite> WandHeads = [], WandBodies = [];

    /// <summary>Show the head and the body that are chosen.</summary>
    [Own] public SpriteRenderer WandHeadDisplay = null!, WandBodyDisplay = null!;

    /// <summary>The wand: a <see cref="FairyWand"/>.</summary>
    public Template WandObject = null!;

    /// <summary>Where the foot of a new wand lies; a third number is its depth.</summary>
    [Place] public Vector3 Wandlocation;

    /// <summary>Heard when a wand is made, and at each choice.</summary>
    [SoundKey] public string? spawnSound, selectSound;

    Link<FairyWand> made;

    /// <summary>Raised with each wand.</summary>
    public event Action<IObject>? OnObjectInstantiated;

    public int HeadIndex { get; private set; }

    public int BodyIndex { get; private set; }

    public override void Init()
    {
        base.Init();
        Show(HeadIndex, BodyIndex);
    }

    /// <summary>After the last comes the first.</summary>
    public void ChangeHead(bool isLeft) => Choose(HeadIndex + (isLeft ? -1 : 1), BodyIndex);

    public void ChangeBody(bool isLeft) => Choose(HeadIndex, BodyIndex + (isLeft ? -1 : 1));

    public void CreateWand()
    {
        iSystem.Audio.PlayOneShot(selectSound);
        if (made.Value is { } waiting)
        {
            waiting.Node.SayNo();
            return;
        }
        iSystem.Audio.PlayOneShot(spawnSound);
        Get<Animator>()?.RestartIfItHas("anim1");
        var wand = (FairyWand)this.Produce(WandObject, Node.ToWorld(Wandlocation));
        (wand.Head.sprite, wand.Body.sprite) = (WandHeads[HeadIndex], WandBodies[BodyIndex]);
        Hold(wand);
        wand.Squash(-2);
        OnObjectInstantiated?.Invoke(wand);
        Log.Info($"Object instantiated{wand.Name}");
    }

    /// <summary>A tap on the window is as good as one on the done button.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        CreateWand();
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not FairyWand taken) return;
        made = null;
        taken.LocalRotation = 0;
        this.HopOutIfOnlyTapped(taken);
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(made) ?? new JsonObject();
        (node["name"], node["head"], node["body"]) = (Name, HeadIndex, BodyIndex);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        Show((int)(node.Number("head") ?? 0), (int)(node.Number("body") ?? 0));
        if (node.Entry("child") is { } item) iSystem.RestoreHeld(item, thing =>
        {
            if (thing is FairyWand left) Hold(left);
        });
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (WandObject.Get<FairyWand>() == null) check.Mistake(nameof(WandObject), "it has to be a FairyWand");
        if (WandHeads.Count == 0 || WandBodies.Count == 0) check.Mistake(nameof(WandHeads), "it needs one head and one body at least");
    }

    void Hold(FairyWand wand)
    {
        wand.SetParent(this);
        (wand.LocalPosition, wand.LocalRotation, wand.LocalScale) = (Wandlocation, Lying, Vector2.One);
        made = wand;
    }

    void Choose(int head, int body)
    {
        iSystem.Audio.PlayOneShot(selectSound);
        Show(head, body);
    }

    void Show(int head, int body)
    {
        (HeadIndex, BodyIndex) = (Wrap(head, WandHeads.Count), Wrap(body, WandBodies.Count));
        (WandHeadDisplay.sprite, WandBodyDisplay.sprite) = (WandHeads[HeadIndex], WandBodies[BodyIndex]);
    }

    static int Wrap(int index, int count) => (index % count + count) % count;
}

/// <summary>A button of a wand maker.</summary>
public sealed class FairyWandBtn : TapButton
{
    /// <summary>Its maker.</summary>
    [Own] public FairyWandCreator WandCreator = null!;

    /// <summary>It is a left arrow; otherwise a right one.</summary>
    public bool IsLeft;

    /// <summary>It changes the head; otherwise the body.</summary>
    public bool IsHeadBtn;

    /// <summary>It makes the wand.</summary>
    public bool IsDoneBtn;

    protected override void Press()
    {
        if (IsDoneBtn) WandCreator.CreateWand();
        else if (IsHeadBtn) WandCreator.ChangeHead(IsLeft);
        else WandCreator.ChangeBody(IsLeft);
    }
}

/// <summary>
/// A magic wand, which keeps the head and body that it was made with. At a tap, or taken into a hand, it scatters small heads like its own,
/// and everything near it starts up.
/// </summary>
public sealed class FairyWand : IOSimple, IActsInHand
{
    const int Sparks = 9;
    const float Reach = 3.5f;

    /// <summary>Show the head and the body of the wand.</summary>
    [Own] public SpriteRenderer Head = null!, Body = null!;

    /// <summary>What it scatters; the picture is that of its head.</summary>
    [Own] public Particles sparks = null!;

    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_WAND;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Enchant();
        return true;
    }

    /// <summary>As soon as it is upright in the fist.</summary>
    public void OnTaken(CharacterHand hand)
    {
        if (!iSystem.IsRestoring) LateExec(Enchant, Wait.Seconds(0.25f));
    }

    public void OnLeft(CharacterHand hand) { }

    [Saved("head")]
    Sprite? HeadLook
    {
        get => Head.sprite;
        set => Head.sprite = value;
    }

    [Saved("body")]
    Sprite? BodyLook
    {
        get => Body.sprite;
        set => Body.sprite = value;
    }

    void Enchant()
    {
        sparks.sprite = Head.sprite;
        sparks.Burst(Sparks);
        PlaySound("wand-sings");
        foreach (var thing in iSystem.Things)
            if (Vector2.Distance(thing.MainCollider.Bounds.Centre, MainCollider.Bounds.Centre) < Reach) thing.Squash(-3);
    }
}
