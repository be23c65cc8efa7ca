using System.Globalization;

namespace Quillmoor.Server;

/// <summary>The options of the command line.</summary>
public sealed record ServerOptions
{
    public const string Usage = """
        ./host [--data FOLDER] [--content FOLDER] [--bundles FOLDER] [--port N] [--with-parent]
               [--no-lessons] [--invitation FILE] [--address HOST]
               [--remove CODE | --transfer CODE]
          --data         players with copies of the last days, keys and deployment.json (default: host, in your game's home)
          --content      tables and texts (default: content)
          --bundles      what the content builder packed (default: build/content/bundles)
          --port         0 takes any free one (default: 7443)
          --with-parent  end when standard input closes
          --no-lessons   whoever signs up here knows the game already
          --invitation   the file with which other computers play here (default: quillmoor.invitation)
          --address      how they reach this one, without a port (default: what was chosen last, or this computer's address in its network)
          --remove       delete the account of the player with this code, and end
          --transfer     give out a new ID and password with which the player with this code can move to another computer, and end
          --help         show this
        """;

    private const int DefaultPort = 7443;

    public string Data { get; init; } = "server-data";

    public string Content { get; init; } = "content";

    public string Bundles { get; init; } = Path.Combine("build", "content", "bundles");

    public int Port { get; init; } = DefaultPort;

    public bool WithParent { get; init; }

    public bool HasLessons { get; init; } = true;

    /// <summary>The file that lets other players connect; null for a private server.</summary>
    public string? Invitation { get; init; }

    public string? Address { get; init; }

    /// <summary>Something to do in place of starting a server.</summary>
    public HostOrder? Order { get; init; }

    /// <summary>Null when the arguments are invalid, and fault then says why, or when they ask for help.</summary>
    public static ServerOptions? Read(IReadOnlyList<string> arguments, out string fault)
    {
        var options = new ServerOptions();
        fault = "";
        for (var i = 0; i < arguments.Count; i++)
        {
            var name = arguments[i];
            if (name == "--with-parent")
            {
                options = options with { WithParent = true };
                continue;
            }

            if (name == "--no-lessons")
            {
                options = options with { HasLessons = false };
                continue;
            }

            if (++i == arguments.Count)
            {
                fault = name == "--help" ? "" : $"{name} needs a value, or is unknown.";
                return null;
            }

            var value = arguments[i];
            switch (name)
            {
                case "--data":
                    options = options with { Data = value };
                    break;
                case "--content":
                    options = options with { Content = value };
                    break;
                case "--bundles":
                    options = options with { Bundles = value };
                    break;
                case "--invitation":
                    options = options with { Invitation = value };
                    break;
                case "--address" when Uri.CheckHostName(value) != UriHostNameType.Unknown:
                    options = options with { Address = value };
                    break;
                case "--remove" or "--transfer":
                    options = options with { Order = new HostOrder(IsRemoval: name == "--remove", value) };
                    break;
                case "--port" when ushort.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var port):
                    options = options with { Port = port };
                    break;
                default:
                    fault = $"{name} {value} can't be understood.";
                    return null;
            }
        }

        return options;
    }
}
