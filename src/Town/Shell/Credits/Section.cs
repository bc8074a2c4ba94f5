namespace Wuvi.Shell.Credits;

/// <summary>Puts together a text with the marks that a <see cref="Label"/> knows.</summary>
public sealed class Section
{
    string output = "";

    public Section AddTitle(string title) => Add($"<b>{title}</b>").BR();

    public Section AddName(string name) => Add(name).BR();

    public Section AddCategory(string category) => Add($"<size=60%>{category}<size=100%>").BR();

    public Section BR() => Add("<br>");

    public Section Add(string text)
    {
        output += text;
        return this;
    }

    public override string ToString() => output;
}
