using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Wuvi.Engine.Content;

/// <summary>
/// Looks over one component when content has filled it. A setting whose type allows no null, and that is still null, was left out.
/// What else must hold, the component says in <see cref="Component.Check"/>.
/// </summary>
public sealed class SettingsCheck
{
    static readonly ConcurrentDictionary<Type, Needs> needs = new();

    readonly Component component;
    readonly Origin origin;
    readonly List<string> mistakes = [];

    SettingsCheck(Component component, Origin origin) => (this.component, this.origin) = (component, origin);

    sealed record Needs(FieldInfo[] Required, FieldInfo[] FromScene, FieldInfo[] Nested);

    /// <summary>Says what is wrong with a field and what to do about it. The error gets that field's file and line.</summary>
    public void Mistake(string field, string what) => mistakes.Add(origin.Tell(component, what, origin.Written(field)));

    /// <summary>The animator, if there is one, must have these clips, because of that field.</summary>
    public void NeedsClip(string field, Animator? animator, params ReadOnlySpan<string> clips)
    {
        if (animator == null) return;
        var own = (animator.Get<Figure>()?.skeleton?.Clips ?? animator.clips).Clips;
        foreach (string clip in clips)
            if (!own.ContainsKey(clip))
                Mistake(field, $"\"{field}\" needs a clip \"{clip}\" on \"{animator.Name}\": add it, or change the field");
    }

    /// <param name="placement">The entry of a scene that places it, if this is such a copy.</param>
    internal static void Run(Component component, Value? placement)
    {
        if (component.Origin is not { } origin) return;
        var check = new SettingsCheck(component, origin);
        check.FindLeftOut(component, origin.Entry);
        // A component's own check may count on its required fields.
        if (check.mistakes.Count == 0) check.AskComponent();
        foreach (var field in NeedsOf(component.GetType()).FromScene)
            if (placement != null && origin.Written(field.Name) == null)
                check.mistakes.Add(origin.Tell(component, $"\"{field.Name}\" is missing: give it in this entry", placement));
        if (check.mistakes.Count + origin.Mistakes.Count > 0) component.Origin = origin with { Mistakes = check.mistakes };
    }

    static Needs NeedsOf(Type type) => needs.GetOrAdd(type, static type =>
    {
        var nullability = new NullabilityInfoContext();
        var settings = SettingsAttribute.Of(type);
        bool IsFromScene(FieldInfo field) => field.IsDefined(typeof(SetBySceneAttribute));
        bool IsRequired(FieldInfo field) => !field.FieldType.IsValueType && !field.IsDefined(typeof(SetByCodeAttribute))
            && !IsFromScene(field) && nullability.Create(field).ReadState == NullabilityState.NotNull;
        bool HoldsSettings(Type held) => held.IsDefined(typeof(SettingsAttribute))
            || ((held.GetElementType() ?? held.GenericTypeArguments.FirstOrDefault()) is { } element && HoldsSettings(element));
        return new(
            [.. settings.Where(IsRequired)], [.. settings.Where(IsFromScene)], [.. settings.Where(one => HoldsSettings(one.FieldType))]);
    });

    void AskComponent()
    {
        try
        {
            component.Check(this);
        }
        catch (Exception failure)
        {
            mistakes.Add(origin.Tell(component, $"its Check has failed: {failure}"));
        }
    }

    void FindLeftOut(object? settings, Value written)
    {
        if (settings is IList list && written.IsList)
            foreach (var (item, value) in list.Cast<object>().Zip(written.Items)) FindLeftOut(item, value);
        if (settings == null || !written.IsObject) return;
        var (required, _, nested) = NeedsOf(settings.GetType());
        foreach (var field in required.Where(field => field.GetValue(settings) == null))
            mistakes.Add(origin.Tell(component, $"\"{field.Name}\" is missing: give it{OrItsNode(field)}. If it may be left out, "
                + $"declare it as {field.FieldType.Name}?; if code or the scene fills it, mark it [SetByCode] or [SetByScene]", written));
        foreach (var field in nested)
            if (written[field.Name] is { } value) FindLeftOut(field.GetValue(settings), value);

        string OrItsNode(FieldInfo field) =>
            settings is Component && (field.FieldType == typeof(Sprite) || field.FieldType.IsAssignableTo(typeof(IMortal)))
                ? $", or a node of that name{(field.FieldType == typeof(Node) ? "" : $" with a {field.FieldType.Name}")}"
                : "";
    }
}
