using System.Globalization;
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;

namespace Wuvi.Palette;

/// <summary>
/// A person or an animal. There is only one of each in the whole town: the palette keeps what it wears and in which scene it is.
/// </summary>
public abstract class PaletteObject : IObject, IInhabitant
{
    /// <summary>Only people have legs that come out below a seat.</summary>
    public virtual void ToggleLegs(bool left, bool right) { }

    /// <summary>The key of its place in the lift that carries it, which is at another place in every scene.</summary>
    public const string PlaceInPortal = "inPortal";

    /// <summary>The key of the house in whose lift it waits.</summary>
    public const string HouseOfPortal = "house";

    /// <summary>The key of the scene in whose lift it was seen last.</summary>
    public const string FloorOfPortal = "floor";

    /// <summary>The key of how far from her pivot the holder's is: there may be two of a kind side by side.</summary>
    const string WayToHolder = "wayToHolder";

    /// <summary>The key of <see cref="CountBehind"/>.</summary>
    const string Behind = "behind";

    const int MostBeside = 100_000;

    /// <summary>A holder that has gone further than this since the last visit has lost whom it held.</summary>
    const float FarthestHolder = 3;

    /// <summary>Its size on a page of the palette.</summary>
    public float InPalleteScaleFactor = 0.6f;

    /// <summary>The name of its file, for one that the child has created.</summary>
    public string CustomizedGuid { get; set; } = "";

    /// <summary>What it is stored under, everywhere.</summary>
    public virtual string PreferredGuid => CustomizedGuid == "" ? prefabGuid : CustomizedGuid;

    public bool inPalette { get; private set; }

    /// <summary>The finger that has it, or had it last, has taken it out of the drawer.</summary>
    public bool IsComingOut { get; set; }

    /// <summary>
    /// How many of those beside it were behind it at the last visit, or would have been if all were as near. Older files do not know it: then it
    /// comes before all.
    /// </summary>
    public int CountBehind { get; private set; } = MostBeside;

    public virtual Bounds Face => TouchCollider.Bounds;

    public override bool IsSavedByPalette => true;

    public override Vector2 OwnSize => new(iSystem.CharScale);

    protected override bool Stands => base.Stands || inPalette;

    public override bool Accepts(IObject thing) => !inPalette;

    public override bool Obstructs(IObject thing) => !inPalette;

    /// <summary>A child tries any clothes on anybody.</summary>
    public override bool SeemsToTake(IObject thing) => !inPalette && thing is (Garment or Wearable);

    public override bool IsReadyToUnload()
    {
        Log.Info($"Refused to unload {this}");
        return false;
    }

    public override void OnSelected()
    {
        IsComingOut = false;
        base.OnSelected();
    }

    /// <summary>In the drawer no finger and no drop finds it, nor anything that it wears or holds.</summary>
    public void EnableTouchCollider(bool enable)
    {
        if (iSystem == null) return;
        inPalette = !enable;
        foreach (var entity in Node.GetAllBelow<IEntity>(includeInactive: true)) entity.IsResting = inPalette;
    }

    public void ScaleInPalette() => LocalScale = new(InPalleteScaleFactor);

    /// <summary>For whatever sends people home.</summary>
    public virtual void PlaceInsidePalette() => iSystem.gameplay.palette?.content.OnCharacterDropped(this);

    public void StayInScene() => iSystem.gameplay.palette?.TransferObjectToCurrentScene(this);

    /// <summary>Where it is in its scene, and who or what carries it.</summary>
    public virtual JsonObject GetSceneStateData()
    {
        var entry = new JsonObject();
        entry.SetPosition(SavedPosition);
        entry[Behind] = Beside(Node.Parent!).IndexOf(this);
        if (Parent is CharacterHand hand) (entry["heldBy"], entry["hand"]) = (hand.character.PreferredGuid, hand.Name);
        else if (Parent is { } holder)
            (entry["holder"], entry[WayToHolder]) = (NameOf(holder), Json.Vector(holder.Node.Position - Position));
        if (Node.GetAbove<IPortal>() is not { } portal) return entry;
        entry[PlaceInPortal] = Json.Vector(((Component)portal).Node.ToLocal(Position));
        if (portal.House is { } house) (entry[HouseOfPortal], entry[FloorOfPortal]) = (house, iSystem.sceneId);
        return entry;
    }

    /// <summary>An entry without a good place puts it in the middle of the view.</summary>
    public virtual void PlaceInsideScene(JsonNode? node)
    {
        Node.Position = StartPosition = iSystem.WithinScene(PlaceIn(node));
        LocalScale = OwnSize;
        CountBehind = (int)Math.Clamp(node.Number(Behind) ?? MostBeside, 0, MostBeside);
    }

    /// <summary>Goes back onto what held it. Asked when everybody is in place, for that may be somebody else.</summary>
    public virtual void ResumeInScene(JsonNode? node)
    {
        var carrier = iSystem.gameplay.Find(node.Text("heldBy")) as CharacterBehaviour;
        var hand = carrier?.Hands.FirstOrDefault(hand => hand.Name == node.Text("hand"));
        bool isHeld = hand != null
            ? OnHandleInteractor(hand)
            : node.Text("holder") is { } name && ReturnTo(holder => NameOf(holder) == name, node.Vector(WayToHolder));
        if (isHeld) return;
        // Who is not back in her seat yet will be soon, and must not count here as one of those who stand on the floor.
        if (node.Text("holder") == null) HangUnder(UnheldParent);
        OnReleased();
    }

    /// <summary>
    /// Of two that are as near, the later one in the tree is in front. So after a visit everybody has her old place in it again, also among
    /// the things, which are in the room before anybody comes.
    /// </summary>
    protected override void HangUnder(Node holder)
    {
        base.HangUnder(holder);
        if (iSystem.IsRestoring && Beside(holder).Where(other => other != this).ElementAtOrDefault(CountBehind) is { } next)
            Node.MoveBefore(next.Node);
    }

    /// <summary>All that can be carried and has the same holder, or none.</summary>
    static List<IObject> Beside(Node holder) =>
        [.. holder.GetImmediateIEntities<IObject>().Where(thing => thing is { PrefabGuid: not "", IsLoose: true })];

    /// <summary>Goes onto the nearest such holder that takes it: all seats of a sofa, and all chairs of a kind, have one GUID.</summary>
    /// <param name="way">From its pivot to that of the very holder, if it is known.</param>
    public bool ReturnTo(Func<IEntity, bool> suits, Vector3? way = null)
    {
        var place = Position + way;
        return iSystem.Node.GetAllBelow<IEntity>()
            .Where(holder => suits(holder) && !holder.Node.IsWithin(Node) && DistanceTo(holder) < FarthestHolder)
            .OrderBy(holder => place is { } known
                ? Vector2.Distance(holder.Node.Position.AsVector2(), known.AsVector2()) : WayBackTo(holder))
            .Any(holder => OnHandleInteractor(holder));
    }

    /// <summary>What is tied to the room goes back to its place there.</summary>
    public void ReturnBorrowed()
    {
        foreach (var borrowed in Node.GetAllBelow<ITiedToRoom>(includeInactive: true)) borrowed.GoHome();
    }

    public virtual void UnloadObject()
    {
        iSystem?.gameplay.palette?.database.SaveCharacterState(this);
        Node.SetActive(false);
        Node.Destroy();
    }

    /// <summary>To the middle of a seat; to a surface or pool from its feet, for it may be anywhere in a wide one.</summary>
    protected float DistanceTo(IEntity holder)
    {
        var (box, feet) = (holder.MainCollider.Bounds, new Vector2(Position.X, Bottom));
        return holder is IEGroundSurface or { Aim: Aim.Into }
            ? Vector2.Distance(box.Nearest(feet), feet)
            : Vector2.Distance(box.Centre, Position.AsVector2() + (Get<RestPoint>()?.restPoint ?? default));
    }

    /// <summary>A sleeper still is where she lay. Measured from the seat of her trousers, the next bed of a bunk may be nearer.</summary>
    float WayBackTo(IEntity holder) =>
        holder is IEBed ? Vector2.Distance(holder.MainCollider.Bounds.Centre, Position.AsVector2()) : DistanceTo(holder);

    /// <summary>A holder that can be carried about has the same name wherever it stands.</summary>
    static string NameOf(IEntity holder) =>
        $"{(holder.PrefabGuid != "" ? holder.PrefabGuid : holder.GetPrefabGuidForStaticObject())}#{holder.Name}";

    /// <summary>Older files hold "pos": three numbers, or six with the digits after the point apart.</summary>
    static Vector3? PlaceIn(JsonNode? node)
    {
        if (node.Entry("pos") is not JsonArray parts) return node.Position();
        if (parts.Count == 3) return node.Vector("pos");
        return parts.Count == 6 ? new(Joined(0), Joined(2), Joined(4)) : Vector3.Zero;

        float Joined(int at)
        {
            string digits = $"{parts[at + 1]}".Replace(",", "").Replace(".", "");
            return float.TryParse($"{parts[at]}.{digits}", CultureInfo.InvariantCulture, out float number) ? number : 0;
        }
    }
}
