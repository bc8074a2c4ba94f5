namespace Wuvi.Kit.Machines.Printing;

/// <summary>
/// A copier: every tap pushes out another sheet, and they lie in a pile until they are taken. However often it is tapped, that stays low.
/// </summary>
public class IEPrinter : IOSimpleTap
{
    const int MostSheets = 8;
    const float PushSeconds = 0.1f, NearEnough = 0.1f, ShownSeconds = 4;

    /// <summary>The degrees by which the sheets of a pile are seen turned, from the lowest on.</summary>
    static readonly float[] Fan = [0, -9, 9, -16, 16, -4, 5];

    /// <summary>The sheet that it pushes out.</summary>
    public Template paper = null!;

    /// <summary>Where a sheet comes out.</summary>
    [Own] public Node startPos = null!;

    /// <summary>Where a sheet stops.</summary>
    [Own] public Node endPos = null!;

    /// <summary>Is shown while it prints, and for some seconds more.</summary>
    [Own] public SpriteRenderer? spriteRenderer;

    /// <summary>What shows while it prints.</summary>
    public Sprite? sprite;

    /// <summary>Heard for every sheet; left out, a copier.</summary>
    [SoundKey] public string? machineSFX = "copier machine sound";

    TimedTask? hiding;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        hiding?.Stop();
        if (spriteRenderer != null && sprite != null)
        {
            spriteRenderer.Node.Show(true);
            spriteRenderer.sprite = sprite;
        }
        base.OnTap(point, pointerId);
        if (Node.HeldObjects() is { Count: >= MostSheets } pile) pile[0].DestroySceneObject();
        var sheet = this.Produce(paper, startPos.Position);
        Hold(sheet, startPos.LocalPosition);
        Run(PrintOut(sheet));
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        child.Node.Flourish.Turn = 0;
        FanOut();
        if (child is IObject sheet) this.HopOutIfOnlyTapped(sheet);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["children"] = Node.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var item in node.Items("children")) iSystem.RestoreHeld(item, sheet => Hold(sheet, endPos.LocalPosition));
    }

    void Hold(IObject sheet, Vector3 place)
    {
        sheet.SetParent(this);
        sheet.LocalPosition = place;
        Node.SpreadHeldObjects(startPos.LocalPosition.Z);
        FanOut();
    }

    void FanOut()
    {
        foreach (var (place, sheet) in Node.HeldObjects().Index()) sheet.Node.Flourish.Turn = Fan[place % Fan.Length];
    }

    /// <summary>Pushed again and again, so it slows down as it comes. One that a finger has taken is left alone.</summary>
    Steps PrintOut(Link<IObject> printed)
    {
        iSystem.Audio.PlayOneShot(machineSFX);
        yield return Wait.Seconds(PushSeconds);
        while (printed.Value is { } sheet && sheet.Parent == this)
        {
            var push = LerpFunction.GetLerpFunction(Easing.Linear, 2 * Stage.TickSeconds);
            sheet.MoveTo(endPos.LocalPosition.SetZ(sheet.LocalPosition.Z), push, isLocal: true);
            if (sheet.LocalPosition.Y < endPos.LocalPosition.Y + NearEnough) break;
            yield return Wait.Seconds(PushSeconds);
        }
        hiding?.Stop();
        hiding = this.After(Wait.Seconds(ShownSeconds), () => spriteRenderer?.Node.Show(false));
    }
}
