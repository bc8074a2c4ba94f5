/*
 * Holds one poster at a time and swaps it when another arrives. Suits compares the numbers,
 * Receive pushes out the hanging poster before Hang puts up the new one, and PutBack hangs without
 * a glide. The link to the hanging poster is shared by these paths, the saving code and
 * OnChildRemoved, which clears it when that poster leaves.
 */
namespace Wuvi.Kit.Photos;

/// <summary>A picture frame. Only posters with its number fit, and a new one pushes the old one out.</summary>
public class IOFrame : IObject
{
    /// <summary>The number of the posters that fit.</summary>
    public int frameNumber;

    /// <summary>Where a poster's pivot hangs; a third number is its depth.</summary>
    [Place] public Vector3 photoPos = new(0, 0, -Units.LayerDepth / 2);

    /// <summary>The height to which a poster that is pushed out falls.</summary>
    [Place] public float baseLine;

    Link<IOFramePhoto> child;

    public int FrameNumber => frameNumber;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.POSTERBOARD;
        onReleaseFilter.AddInteractors(ID.POSTER);
    }

    public override bool Suits(IObject thing) => thing is IOFramePhoto poster && poster.framenumber == frameNumber;

    /// <summary>
    /// Wider than Suits: a poster with another number also counts here.
    /// </summary>
    public override bool SeemsToTake(IObject thing) => thing is IOFramePhoto;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(2);
        PlaySound("tap");
        return true;
    }

    /// <summary>
    /// An occupied frame still accepts another poster; only the one already hanging is refused.
    /// </summary>
    public override bool Accepts(IObject thing) => thing != child.Value;

    protected override void Receive(IObject thing)
    {
        if (child.Value is { } old)
        {
            old.SetParent(null);
            var ground = OwnFloor;
            // The clamp keeps the landing height on the floor: with limits -2 and 1, a world
            // height of -3 becomes -2.
            float foot = Math.Clamp(Node.ToWorld(new(0, baseLine, 0)).Y, ground.bottomLimit, ground.Top);
            ground.LetFall(old, foot);
        }
        Hang((IOFramePhoto)thing, atOnce: false);
    }

    public override void PutBack(IObject thing) => Hang((IOFramePhoto)thing, atOnce: true);

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        // Other children may leave without touching the poster's state or the link.
        if (leaver != child.Value) return;
        child.Value!.RollUp();
        child = null;
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithName(this);
        node["children"] = (child.Value is { } poster ? new IObject[] { poster } : []).ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
            this.RestoreItem(item, Node, thing =>
            {
                // Only the first fitting poster is hung; later or unfitting ones are released,
                // since Hang would overwrite the link.
                if (Suits(thing) && child.Value == null) PutBack(thing);
                else thing.OnReleased();
            });
    }

    void Hang(IOFramePhoto poster, bool atOnce)
    {
        poster.ChangePosterState(open: true);
        poster.SetParent(this);
        poster.GlideOnto(photoPos, atOnce);
        child = poster;
    }
}
