using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Gadgets;

/// <summary>
/// A folder with two looks, shut and open. Whenever a tap opens it two papers lie in it, and what is left of them goes when it shuts.
/// </summary>
public sealed class IOFolder : IOSimpleTap
{
    /// <summary>The degrees by which the papers are seen turned, so that both can be told apart.</summary>
    static readonly float[] Fan = [-7, 6];

    /// <summary>Where the papers lie.</summary>
    [Own] public Node child = null!;

    /// <summary>What lies in it.</summary>
    public Template papers = null!;

    Link<IObject> taken;

    /// <summary>A tap that has just taken a paper out is not meant for the folder.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (taken.Value?.TouchCollider.Reaches(point) == true) return false;
        if (CurrentState == 0)
            foreach (float _ in Fan) PutIn(this.Produce(papers, child.Position));
        else
            foreach (var paper in child.HeldObjects()) paper.DestroySceneObject();
        return base.OnTap(point, pointerId);
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        leaver.Node.Flourish.Turn = 0;
        if (leaver is not IObject paper) return;
        // In a drawer the folder is small, and its papers with it.
        paper.LocalScaleLerped = Vector2.One;
        taken = paper;
        this.HopOutIfOnlyTapped(paper);
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["children"] = child.HeldObjects().ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var item in node.Items("children")) iSystem.RestoreHeld(item, PutIn);
    }

    void PutIn(IObject paper)
    {
        paper.SetParent(this, child);
        (paper.LocalPosition, paper.LocalScale) = (default, Vector2.One);
        child.SpreadHeldObjects(0);
        foreach (var (place, held) in child.HeldObjects().Index()) held.Node.Flourish.Turn = Fan[place % Fan.Length];
    }
}
