namespace Wuvi.Core.Recipes;

/// <summary>For a tree that is put into a running scene: in its first tick, the objects in it join that scene.</summary>
public sealed class AssignInteractiveSystem : Component
{
    protected override void OnEnable() => this.After(Wait.Frame, Assign);

    void Assign()
    {
        Log.Info("assign");
        foreach (var thing in Node.GetAllBelow<IObject>())
        {
            thing.SetISystem();
            Log.Info($"assign{thing.Name}");
        }
    }
}
