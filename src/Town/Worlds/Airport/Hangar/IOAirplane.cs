namespace Wuvi.Worlds.Airport.Hangar;

/// <summary>
/// A plane in the hangar. It can be pushed a little to either side; the sprays wash it, and all other tools work on what it is made of.
/// </summary>
public sealed class IOAirplane : IOSimple
{
    const float PerSecond = 0.2f, FoamGoesPerSecond = 0.3f, AsGoodAsGone = 0.1f, AsGoodAsWhole = 0.9f;
    const string PartsKey = "children", PlaceKey = "pos", DustKey = "dust", FoamKey = "foam";

    /// <summary>Its pivot can be pushed as far as these.</summary>
    [Own] public Node leftSide = null!, RightSide = null!;

    /// <summary>The dust on it, and the foam over that.</summary>
    [Own] public List<SpriteRenderer> dustSprite = [], foamSprite = [];

    /// <summary>What turns as it rolls.</summary>
    [Own] public List<Node> wheels = [];

    /// <summary>The radius of its wheels.</summary>
    [Span] public float wheelRadius = 0.6f;

    readonly Links<IEntity> parts = new();
    float leftLimit, rightLimit, rolledTo;

    /// <summary>All of it, with whoever sits in it. The shutter moves that.</summary>
    public IOWrapper? planeParent => Node.GetAbove<IOWrapper>();

    public float dirtAlpha => dustSprite.Max(layer => layer.tint.A);

    public bool IsDustyAt(Vector2 point) => dustSprite.Exists(layer => layer.tint.A > 0 && layer.Bounds.Contains(point));

    public float foamAlpha => foamSprite.Max(layer => layer.tint.A);

    public bool isFoamOn => foamAlpha > 0;

    public override bool SavesItsParts => true;

    /// <summary>It stays in its bay, and no holder in the town is big enough for it.</summary>
    public override bool IsLoose => false;

    public override void Init()
    {
        (id, isStatic) = (ID.AIRPLANE, false);
        foreach (var part in Node.EntityParts()) parts.Add(part);
        (leftLimit, rightLimit) = (leftSide.LocalPosition.X, RightSide.LocalPosition.X);
        rolledTo = Node.Position.X;
        ShowFoam(false);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        float way = Node.Position.X - rolledTo;
        if (way == 0) return;
        rolledTo += way;
        foreach (var wheel in wheels) wheel.LocalTurn -= float.RadiansToDegrees(way / wheelRadius);
    }

    /// <summary>Whatever is asked of it, it only slides sideways.</summary>
    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        var holder = Node.Parent!;
        return holder.ToWorld(new(Math.Clamp(holder.ToLocal(position).X, leftLimit, rightLimit), 0, Node.LocalPosition.Z));
    }

    /// <summary>It is far too heavy to lean as a toy does in the hand.</summary>
    public override void OnMoved(Vector2 moveVector) { }

    /// <summary>It stays where it is, with all that is in it, and follows the finger from there.</summary>
    public override void OnSelected() => PlayPickSound();

    public override void OnReleased() => PlayGroundHitSound();

    public void ShowFoam(bool show)
    {
        foreach (var layer in foamSprite)
        {
            layer.tint = layer.tint with { A = 0 };
            layer.Node.Show(show);
        }
    }

    /// <summary>For its propeller: the shutter opens, and off it goes.</summary>
    public void TakeOff() => iSystem.Node.First<IoShutter>()?.OnTap(default, EMPTY);

    /// <summary>For water: dust and foam go little by little, also foam that somebody adds meanwhile.</summary>
    public Steps FadeOut()
    {
        while (true)
        {
            if (dirtAlpha > 0 || isFoamOn)
            {
                Fade(dustSprite, PerSecond);
                Fade(foamSprite, FoamGoesPerSecond);
                if (!isFoamOn) ShowFoam(false);
                if (dirtAlpha == 0 && !isFoamOn) PlaySound("shine");
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>For foam: it comes little by little.</summary>
    public Steps FoamAlpha()
    {
        if (!isFoamOn) ShowFoam(true);
        while (foamSprite.Exists(layer => layer.tint.A < 1))
        {
            foreach (var layer in foamSprite)
            {
                float more = layer.tint.A + PerSecond * Stage.TickSeconds;
                layer.tint = layer.tint with { A = more < AsGoodAsWhole ? more : 1 };
            }
            yield return Wait.Frame;
        }
    }

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node) ?? new JsonObject();
        node[PartsKey] = new JsonArray([.. parts.Select(part => part.ToJSONSafely()).OfType<JsonNode>()]);
        node[PlaceKey] = Json.Vector(SavedPosition);
        (node[DustKey], node[FoamKey]) = (dirtAlpha, foamAlpha);
        return node;
    }

    /// <summary>Parts are found by name, so that planes may gain and lose some.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Vector(PlaceKey) is { } place) Position = place;
        rolledTo = Node.Position.X;
        SetAlpha(dustSprite, node.Number(DustKey) ?? 1);
        float foam = node.Number(FoamKey) ?? 0;
        ShowFoam(foam > 0);
        SetAlpha(foamSprite, foam);
        foreach (var item in node.Items(PartsKey))
        {
            if (parts.FirstOrDefault(part => part.Name == item.Text("name")) is not { } part) continue;
            part.SetISystem(iSystem);
            Log.Guard(part, part => part.FromJSON(item));
        }
    }

    static void Fade(List<SpriteRenderer> layers, float perSecond)
    {
        foreach (var layer in layers)
        {
            float less = layer.tint.A - perSecond * Stage.TickSeconds;
            layer.tint = layer.tint with { A = less > AsGoodAsGone ? less : 0 };
        }
    }

    static void SetAlpha(List<SpriteRenderer> layers, float alpha)
    {
        foreach (var layer in layers) layer.tint = layer.tint with { A = Math.Clamp(alpha, 0, 1) };
    }
}
