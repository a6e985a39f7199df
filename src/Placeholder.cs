namespace Zephra; static class Placeholder;
