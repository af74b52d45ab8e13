/** What markup adds to the model engine: its picture, its tools, and what a tap means. */
import "./drawing.ts";
import "./tools.ts";
import "./selecting.ts";
