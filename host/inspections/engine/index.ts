/** What inspections add to the model engine: symbols, and the tool with which people pick a place. */
import "./selecting.ts";
import "./locating.ts";
