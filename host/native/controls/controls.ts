/** The native classes for choosing: dates, numbers on a line, on and off. */
import "./controls.css";
import { defineViewClass } from "../views/views.ts";
import { DatePickerView } from "./DatePickerView.ts";
import { SeekBarView } from "./SeekBarView.ts";
import { SwitchView } from "./SwitchView.ts";

defineViewClass("PortableUiDatePickerView", () => new DatePickerView());
defineViewClass("PortableUiSeekBarView", () => new SeekBarView());
defineViewClass("PortableUiSwitchView", () => new SwitchView());
