using System.CommandLine;
using System.Net;
using System.Text.RegularExpressions;
using Zephra.Engine;

namespace Zephra.Packer;

/// <summary>Writes the pages that players see in their browser, in each of the game's languages. Run by the build.</summary>
static partial class PagesCommand
{
    /// <summary>
    /// Matches the text between two tags on one line. Text that begins with a brace is left out: the program fills it in when it shows the
    /// page.
    /// </summary>
    [GeneratedRegex(@"(?<=>)[^<>{\n][^<>\n]*(?=<)")] internal static partial Regex Text { get; }

    public static Command Create()
    {
        var target = new Argument<string>("target") { Description = "The folder to fill." };
        var command = new Command("pages", "Translates the pages for the browser; the build does it by itself.") { target };
        command.SetAction(parsed =>
        {
            var texts = new LocalizationString();
            foreach (string table in Resources.In("localization")) texts.LoadStringInfosFromJson(Resources.Text(table)!);
            string style = $"<style>\n{Resources.Text("pages/style.css")}</style>";
            foreach (var language in texts.Languages)
            {
                string code = DeviceLanguages.CodeOf(language), folder = Path.Combine(parsed.GetRequiredValue(target), "pages", code);
                string direction = language == DeviceLanguage.Arabic ? " dir=\"rtl\"" : "";
                Directory.CreateDirectory(folder);
                foreach (string name in Resources.In("pages").Where(name => name.EndsWith(".html")))
                {
                    string page = Text.Replace(Resources.Text(name)!, text => Translate(text.Value, texts, language))
                        .Replace("<html lang=\"en\">", $"<html lang=\"{code}\"{direction}>")
                        .Replace("<link rel=\"stylesheet\" href=\"style.css\">", style);
                    File.WriteAllText(Path.Combine(folder, Path.GetFileName(name)), page);
                }
            }
        });
        return command;
    }

    /// <summary>Translates a text. A text without a translation stays as it is: pages for a single country have such texts.</summary>
    static string Translate(string text, LocalizationString texts, DeviceLanguage language)
    {
        texts.TryGetString(language, WebUtility.HtmlDecode(text), out string translated);
        return WebUtility.HtmlEncode(translated);
    }
}
