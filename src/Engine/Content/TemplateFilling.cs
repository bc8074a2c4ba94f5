namespace Wuvi.Engine.Content;

/// <summary>
/// The second step of reading a template: its fields. The first step, its nodes and components, needs no other template, and this one only
/// the first step of those that it names. So templates may name each other in a circle, and no two threads ever wait for each other.
/// </summary>
/// <param name="fill">Fills the fields, and answers the templates that they name.</param>
sealed class TemplateFilling(Func<List<Template>> fill)
{
    readonly Lazy<List<Template>> named = new(fill);
    volatile bool isWhole;

    /// <summary>Fills this template and all that can be reached from it.</summary>
    public void Finish()
    {
        if (isWhole) return;
        HashSet<TemplateFilling> reached = [];
        Reach(reached);
        foreach (var filling in reached) filling.isWhole = true;
    }

    void Reach(HashSet<TemplateFilling> reached)
    {
        if (isWhole || !reached.Add(this)) return;
        foreach (var template in named.Value) template.Filling!.Reach(reached);
    }
}
