namespace Wuvi.Engine.Content;

/// <summary>This text names a constant of that class, and content that names none is refused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ConstantOfAttribute(Type constants) : Attribute
{
    internal void Check(Value name)
    {
        if (constants.GetField(name.Text) is not { IsLiteral: true }) throw name.Mistake($"{constants.Name} has no \"{name.Text}\"");
    }
}
