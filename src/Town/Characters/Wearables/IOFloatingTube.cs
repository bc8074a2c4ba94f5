namespace Wuvi.Characters.Wearables;

/// <summary>The swim ring. Its wearer comes between its near and its far half.</summary>
public class IOFloatingTube : Wearable
{
    /// <summary>The near half of the ring, and the far one.</summary>
    [Own] public SpriteRenderer frontRenderer = null!, backRenderer = null!;

    /// <summary>The places of the two halves among the layers of the body, counted from its waist: the higher, the nearer.</summary>
    public int frontSortingOrder = 3, backSortingOrder = -20;

    /// <summary>For a ring with a rest point: from its wearer's waist to its pivot, the other way round.</summary>
    [Span] public Vector2 offsetPos;

    protected override int Kind => ID.FLOATINGTUBE;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHAIR);
    }

    /// <summary>Whatever is shown anew is made one group, as when its wearer comes out of the drawer.</summary>
    public override void OnRegistered()
    {
        base.OnRegistered();
        ShowWorn(IsWorn);
    }

    /// <summary>In water it swims, and so comes up around its wearer. That is picture only.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (Wearer is not { } swimmer) return;
        float way = swimmer.waterData.Line - WaterHeightOffset - Position.Y ?? 0;
        Node.Flourish.Move.Y = float.Lerp(Node.Flourish.Move.Y, way / Node.Parent!.Scale.Y, 0.1f);
    }

    /// <param name="atOnce">It has been worn all along.</param>
    public void PlaceOnCharacter(CharacterBehaviour character, Node content, bool atOnce = false)
    {
        SetParent(character, content);
        this.GlideOnto(Get<RestPoint>() == null ? default : new(-offsetPos, 0), atOnce);
        OnPutOn(character, atOnce);
    }

    public void OnRemovedFromCharacter()
    {
        (LocalRotationLerped, LocalScaleLerped) = (0, Vector2.One);
        Node.Flourish.Move = default;
        ShowWorn(false);
    }

    protected override void ShowWorn(bool isWorn)
    {
        Node.IsGroup = !isWorn;
        Place(frontRenderer, frontSortingOrder);
        Place(backRenderer, backSortingOrder);

        static void Place(SpriteRenderer half, int order) =>
            half.Node.LocalPosition = half.Node.LocalPosition.SetZ(order * Joint.DepthPerOrder);
    }
}
