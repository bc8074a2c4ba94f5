namespace Wuvi.Kit.Gadgets;

/// <summary>A wrapped box that a tap turns into one of its presents.</summary>
public class NewGift : IOSimple
{
    const float PoofSeconds = 0.3f;

    /// <summary>Plays "anim0" while the box bursts.</summary>
    [Own] public Animator? PoofAnim;

    /// <summary>The presents that may be in it.</summary>
    public List<Template> gift = [];

    /// <summary>Heard when it bursts.</summary>
    [SoundKey] public string? poofsound;

    bool isOpened;

    public override void Init()
    {
        base.Init();
        id = ID.GIFT_BOX;
        poofsound = iSystem.Audio.GetAudioKey(poofsound);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isOpened || IsSelected || gift.Count == 0) return false;
        isOpened = true;
        iSystem.Ledger.UsedUp(this);
        MakeRoom();
        iSystem.Audio.PlayOneShot(poofsound);
        PoofAnim?.Play("anim0");
        var present = iSystem.Make(gift.GetRandomElement().Get<IObject>()!, Position + 3 * Vector3.UnitZ);
        // Foot on foot: a hair above the table, it would miss it.
        present.Position = present.StartPosition = present.PositionAfterSettingBottom(Bottom);
        present.OnReleased();
        present.Squash(-3);
        this.Invoke(DestroySceneObject, PoofSeconds);
        return false;
    }

    /// <summary>Once opened it lives on in its present: a file with both would give the child a second one.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => isOpened ? null : base.ToJSON(node);

    /// <summary>Leaves its seat to the present, and is only a picture in front of it from now on.</summary>
    void MakeRoom()
    {
        moveTask?.Stop();
        SetParent(null);
        ToggleAllColliders(false);
        Node.Position = Position.SetZ(InteractiveSystem.DRAG_Z_ORDER);
    }
}
