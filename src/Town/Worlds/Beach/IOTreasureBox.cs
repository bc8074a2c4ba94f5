using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Beach;

/// <summary>A chest that only its key opens. A tap shuts it again and gives the key back.</summary>
public sealed class IOTreasureBox : IOAnimatedDoor
{
    const float SecondsToOpen = 0.1f;

    Link<IObject> key;

    public override void Init()
    {
        base.Init();
        id = ID.TREASURE_BOX;
    }

    /// <summary>However it was left, it is shut again: its key is back where it belongs.</summary>
    public override void FromJSON(JsonNode? node) { }

    public override bool Suits(IObject thing) => thing is IOTreasureBoxKey;

    public override bool Accepts(IObject thing) => key.Value == null && CurrentState == 0;

    /// <summary>Shut, it also says no to whatever a child holds against its lid.</summary>
    public override bool SeemsToTake(IObject thing) => CurrentState == 0 && (thing is IOTreasureBoxKey || base.SeemsToTake(thing));

    protected override void Receive(IObject thing)
    {
        key = thing;
        thing.SetParent(this);
        thing.MoveTo(new(0, 0, thing.Node.LocalPosition.Z), isLocal: true);
        thing.Node.Show(false);
        this.After(Wait.Seconds(SecondsToOpen), () => ChangeTo(1));
    }

    /// <summary>Shut, it shows that something is missing.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (CurrentState == 0)
        {
            if (key.Value == null) ShowRefusal();
            return true;
        }
        if (!base.OnTap(point, pointerId)) return false;
        GiveKeyBack();
        return true;
    }

    void GiveKeyBack()
    {
        if (key.Value is not { } used) return;
        key = null;
        used.Node.Show(true);
        if (used.AsLoosePart is LoosePart part) part.GoHome();
        else this.LetFallBefore(used);
    }
}
