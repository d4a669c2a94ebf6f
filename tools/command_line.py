"""How the tools read their arguments."""
import argparse


def command_line(doc, *switches):
    """A parser for these switches, whose help is the text at the top of the tool. What it doesn't know stops the tool
    before it writes anything."""
    parser = argparse.ArgumentParser(description=doc, formatter_class=argparse.RawDescriptionHelpFormatter, allow_abbrev=False)
    for switch in switches:
        parser.add_argument(switch, action='store_true')
    return parser


def one_of(names):
    """The type of an argument that has to be one of these. argparse's own `choices` refuses an empty list."""
    def name(text):
        if text not in names:
            raise argparse.ArgumentTypeError(f'{text} is none of {", ".join(names)}')
        return text
    return name
