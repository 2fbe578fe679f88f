/*
 * Ties XML elements and attributes to the file and line they came from, by annotations that Parse
 * sets and Of reads. Copy carries them over, so a problem in an expanded widget still points at
 * the written text.
 */
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Where an element or attribute was written. It stays with the copies that widgets are made of.</summary>
public sealed record TemplateSource(string File, int Line)
{
    /// <summary>Fails with <see cref="XmlException"/>.</summary>
    public static XElement Parse(string file, string text)
    {
        var top = XElement.Parse(text, LoadOptions.SetLineInfo);
        foreach (var element in top.DescendantsAndSelf())
        {
            Set(element, new TemplateSource(file, LineOf(element)));
            foreach (var attribute in element.Attributes())
            {
                Set(attribute, new TemplateSource(file, LineOf(attribute)));
            }
        }
        return top;
    }

    public static TemplateSource Of(XObject written) => written.Annotation<TemplateSource>() ?? new TemplateSource("", LineOf(written));

    public static void Set(XObject written, TemplateSource source)
    {
        // Annotations pile up and a lookup returns the first, so the old source must go before a
        // new one counts.
        written.RemoveAnnotations<TemplateSource>();
        written.AddAnnotation(source);
    }

    public static XElement Copy(XElement element)
    {
        var copy = new XElement(element.Name);
        Set(copy, Of(element));
        foreach (var attribute in element.Attributes())
        {
            // The copying constructor takes name and value but no annotations, hence the separate
            // Set.
            var twin = new XAttribute(attribute);
            Set(twin, Of(attribute));
            copy.Add(twin);
        }
        foreach (var node in element.Nodes())
        {
            // Text nodes still belong to the old element, so Add clones them and leaves that
            // element whole.
            copy.Add(node is XElement child ? Copy(child) : node);
        }
        return copy;
    }

    /// <summary>
    /// Gives 0 for nodes made in code, which carry no line information.
    /// </summary>
    private static int LineOf(XObject written) => ((IXmlLineInfo)written).LineNumber;
}
