namespace Wuvi.Engine.Content;

/// <summary>A thing as its file describes it: a lifeless tree that can be read, and copied onto a stage.</summary>
public sealed record Template(string Guid, string Path, Node Root, SvgDrawing? Drawing)
{
    public string Name => Root.Name;

    internal TemplateFilling? Filling { get; init; }

    public T? Get<T>() where T : class => Root.Get<T>();

    public Node Instantiate(Node parent, Vector3 position = default) => Copier.Instantiate(Root, parent, position);

    internal Template Finished()
    {
        Filling!.Finish();
        return this;
    }
}

/// <summary>A component on a template's root that is told which template that is.</summary>
public interface IKnowsItsTemplate
{
    void SetTemplate(string guid, string path);
}
