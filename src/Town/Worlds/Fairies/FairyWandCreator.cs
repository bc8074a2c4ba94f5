using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Fairies;

/// <summary>
/// Makes magic wands. Arrows change the head and the body that its window shows, and the done button makes that very wand. The next one
/// comes when it has been taken.
/// </summary>
public sealed class FairyWandCreator : IOTapTarget
{
    const float Lying = 90;

    /// <summary>The heads and the bodies from which a wand is put together.</summary>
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
        (HeadIndex, BodyIndex) = (WandHeads.InRound(head), WandBodies.InRound(body));
        (WandHeadDisplay.sprite, WandBodyDisplay.sprite) = (WandHeads[HeadIndex], WandBodies[BodyIndex]);
    }
}
