using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Microsoft.Build.Framework;
using Microsoft.Build.Utilities;

/// <summary>
/// Writes down whose libraries are in a folder to give away, each with its version and licence, as the packages that brought them tell it.
/// Beside this file lie the texts that packages leave out: MIT.txt for all that only name that licence, PACKAGE.txt for what one lacks.
/// </summary>
public class GatherLicences : Task
{
    static readonly string Line = new string('=', 80);

    /// <summary>All that is in the folder, also within the program.</summary>
    [Required] public ITaskItem[] Files { get; set; }

    [Required] public string Folder { get; set; }
    [Required] public string PackagesFolder { get; set; }
    [Required] public string TextsFolder { get; set; }
    [Required] public string LineEnd { get; set; }

    public override bool Execute()
    {
        // What helps to find faults is not given away.
        var others = Files.Where(file => !PathOf(file).StartsWith("Wuvi") && !PathOf(file).EndsWith(".pdb"));
        var libraries = others.GroupBy(NameOf).OrderBy(TitleOf, StringComparer.OrdinalIgnoreCase).ToList();
        var text = new StringBuilder("Wuvi is made with these libraries by others. Their licences follow.\n\n");
        foreach (var library in libraries) text.Append(TitleOf(library)).Append('\n');
        // Those with the very same licence stand together above it.
        foreach (var alike in libraries.GroupBy(TextOf, TitleOf))
            text.Append($"\n{Line}\n{string.Join("\n", alike)}\n{Line}\n\n{alike.Key}\n");
        // The mark with which this encoding begins tells every editor that it is UTF-8.
        if (!Log.HasLoggedErrors)
            File.WriteAllText(Path.Combine(Folder, "Licences.txt"), text.Replace("\n", LineEnd).ToString(), new UTF8Encoding(true));
        return !Log.HasLoggedErrors;
    }

    static string PathOf(ITaskItem file) => file.GetMetadata("RelativePath");

    /// <summary>The name and version of the package that brought it, which are also the package's folder.</summary>
    static string NameOf(ITaskItem file)
    {
        string package = file.GetMetadata("NuGetPackageId");
        return package == "" ? Path.GetFileName(PathOf(file)) : $"{package}/{file.GetMetadata("NuGetPackageVersion")}";
    }

    /// <summary>With the files that lie beside the program.</summary>
    string TitleOf(IGrouping<string, ITaskItem> library)
    {
        var beside = library.Select(PathOf).Distinct().Where(file => File.Exists(Path.Combine(Folder, file)));
        return string.Join(", ", beside.Prepend(library.Key.Replace('/', ' ')));
    }

    string TextOf(IGrouping<string, ITaskItem> library)
    {
        string name = library.Key.Split('/')[0], package = Path.Combine(PackagesFolder, library.Key.ToLowerInvariant());
        var own = (Directory.Exists(package) ? Directory.GetFiles(package) : new string[0])
            .ToLookup(file => Path.GetFileNameWithoutExtension(file).ToUpperInvariant());
        string lacking = Path.Combine(TextsFolder, name + ".txt");
        var texts = new[] { lacking }.Where(File.Exists).Concat(own["LICENSE"]).Select(Read).ToList();
        if (texts.Count == 0) texts.AddRange(own[name.ToUpperInvariant()].Where(file => file.EndsWith(".nuspec")).SelectMany(TextNamedIn));
        if (texts.Count == 0) Log.LogError($"{name} has no licence to give away with it: write it into tools/Licences/{name}.txt");
        return string.Join("\n\n", texts.Concat(own["THIRD-PARTY-NOTICES"].Select(Read)));
    }

    IEnumerable<string> TextNamedIn(string description)
    {
        var about = XDocument.Load(description).Descendants().ToLookup(element => element.Name.LocalName, element => element.Value);
        string text = Path.Combine(TextsFolder, about["license"].FirstOrDefault() + ".txt");
        if (File.Exists(text)) yield return $"{about["copyright"].FirstOrDefault() ?? "By " + about["authors"].First()}\n\n{Read(text)}";
    }

    static string Read(string file) => File.ReadAllText(file).Replace("\r\n", "\n").Trim('\n');
}
