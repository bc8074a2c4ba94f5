namespace Wuvi.Worlds.Monsters.Garden;

/// <summary>A tree with somebody living in it. While they are out, no tap reaches it.</summary>
public sealed class IOTreeTap : IOSimpleTap
{
    /// <summary>Seen only while the clip runs.</summary>
    [Own] public List<Node> gameObjects = [];

    public override void Init()
    {
        base.Init();
        ShowThem(false);
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        TouchCollider.Enabled = false;
        ShowThem(true);
        return base.OnTap(point, pointerId);
    }

    /// <summary>For the end of its clip "anim1".</summary>
    public void EnableTouch()
    {
        currentState++;
        UpdateState();
        TouchCollider.Enabled = true;
        ShowThem(false);
    }

    /// <summary>A child who left in the middle finds it quiet again.</summary>
    public override void FromJSON(JsonNode? node) { }

    void ShowThem(bool seen) => gameObjects.ForEach(friend => friend.Visible = seen);
}
