using Wuvi.Palette;

namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>
/// The tube, which begins at this node. It fetches its thing home whenever that is neither under a finger nor worn within reach.
/// The thing is in no file: only who wears it is, with the stand or machine.
/// </summary>
public sealed class Tether : LineRenderer, ILateUpdates
{
    const string WearerKey = "wornBy";
    const int Pieces = 16;
    const float HomeStep = 0.075f, LeastSag = 0.45f, SagPerLength = 0.16f;

    /// <summary>The area inside which the thing may be dragged and worn.</summary>
    public Shape restricCollid = null!;

    Link<Wearable> item;
    Vector3 initPos;
    string? lastWearer;

    IObject Home => Node.GetAbove<IObject>()!;

    Bounds Reach => restricCollid.Bounds.Transformed(Node.World);

    /// <summary>Where the thing is now becomes its place of rest.</summary>
    public void Tie(Wearable thing)
    {
        (item, initPos, thing.isStatic) = (thing, thing.LocalPosition, false);
        thing.onReleaseFilter.Reset();
        thing.onReleaseFilter.AddInteractors(ID.CHARACTER);
        thing.SetParent(Home);
    }

    public Vector3 Clamp(Vector3 position) => Reach.Nearest(position);

    public void SendHome()
    {
        if (item.Value is not { } thing || thing.Parent == Home) return;
        thing.SetParent(Home);
        // The drawer puts to rest all that somebody brings into it.
        (thing.LocalRotationLerped, thing.LocalScaleLerped, thing.IsResting) = (0, Vector2.One, false);
        thing.MoveTo(initPos, LerpFunction.GetLerpFunction(Easing.Linear, HomeStep), isLocal: true);
    }

    public JsonNode? NoteWearer(JsonNode? node)
    {
        if (item.Value?.Parent is PaletteObject wearer) node?[WearerKey] = wearer.PreferredGuid;
        return node;
    }

    /// <summary>People come into a scene after its things, so it is put on later.</summary>
    public void RecallWearer(JsonNode? node) => lastWearer = node.Text(WearerKey);

    public void LateUpdate()
    {
        if (item.Value is not { } thing || thing.GetISystem()!.IsRestoring) return;
        if (lastWearer != null) PutBackOn(thing);
        else if (!thing.IsSelected && !IsWornWithinReach(thing)) SendHome();
        // It must be seen to arrive, also in front of a face or a quilt.
        Node.Pose.Depth = thing.Parent == Home ? 0 : thing.Position.Z - Node.Position.Z + Units.LayerDepth / 2;
    }

    protected override void Draw(Picture picture, in Matrix3x2 world, float alpha)
    {
        if (item.Value is not { IsLive: true } thing) return;
        var (start, end) = (world.Translation, thing.Position.AsVector2());
        float sag = LeastSag + Math.Abs(end.X - start.X) * SagPerLength;
        var bend = new Vector2((start.X + end.X) / 2, Math.Min(start.Y, end.Y) - 2 * sag);
        points.Clear();
        for (float part = 0; part <= 1; part += 1f / Pieces)
            points.Add(Vector2.Lerp(Vector2.Lerp(start, bend, part), Vector2.Lerp(bend, end, part), part));
        base.Draw(picture, Matrix3x2.Identity, alpha);
    }

    /// <summary>Somebody who is just lying down, as at the beginning of a visit, counts as she will lie.</summary>
    bool IsWornWithinReach(Wearable thing) =>
        thing is { IsLive: true, Parent: PaletteObject { inPalette: false } wearer }
        && (thing.IsMoving || wearer.IsMoving || Reach.Contains(thing.Position.AsVector2()));

    void PutBackOn(Wearable thing)
    {
        var wearer = thing.GetISystem()!.gameplay.Find(lastWearer);
        (wearer as CharacterBehaviour)?.wearablesData.SlotFor(thing)?.Apply(thing, atOnce: true);
        lastWearer = null;
    }
}
