/**
 * What the layer states about a view's place, and reads of it: rules for the solver, no element. On its own it stands for
 * a view that only groups others.
 */
import { type Functions, HostObject } from "../../bridge/classes.ts";
import { releaseObject } from "../../bridge/layer.ts";
import type { Axis, Side } from "../layout/Box.ts";
import { Box } from "../layout/Box.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { takeId } from "./ids.ts";

export class ViewProxy extends HostObject {
  /** Under this id the layer knows the view. */
  readonly id = takeId();
  readonly box = new Box(layoutPass.solver, this);
  destroyed = false;

  /** A row of a list or a page: its parent gives it its place. */
  reportsMeasurements = false;

  /** Where the view is seen in the window, scrolling and translation included. */
  seenAt(axis: Axis): number {
    return this.box.currentPosition(axis);
  }

  /** To be called when the content, or a style that it depends on, has changed. */
  contentChanged(): void {
    this.box.contentChanged();
  }

  /** The layer has let the view go; what it has aligned to it stays where it is. */
  View_OnDestroy(): void {
    if (this.destroyed) return;
    this.destroyed = true;
    layoutPass.forget(this);
    this.box.destroy();
    releaseObject(this.id);
  }

  /** Makes the view lie inside that parent, without attaching it. */
  View_SetParent(parent: ViewProxy): void {
    this.box.parent = parent.box;
  }

  View_SwapLayoutDependencies(other: ViewProxy): void {
    this.box.swapDependencies(other.box);
  }

  View_LayoutRequestLayoutChangedCallback(): void {
    layoutPass.report(this);
  }

  View_LayoutRequestUpdate(): void {
    layoutPass.update(this);
  }

  View_LayoutSetReportMeasurements(): void {
    this.reportsMeasurements = true;
  }

  getLeftPositionNoLayout(): number {
    return this.box.currentPosition("x");
  }
  getTopPositionNoLayout(): number {
    return this.box.currentPosition("y");
  }
  getWidthNoLayout(): number {
    return this.box.currentSize("x");
  }
  getHeightNoLayout(): number {
    return this.box.currentSize("y");
  }
  getLeftPositionRelativeToWindow(): number {
    return this.seenAt("x");
  }
  getTopPositionRelativeToWindow(): number {
    return this.seenAt("y");
  }
}

/** For each side: its name in the layer's calls, and the edge of a dependency that it may follow beside its own. */
const sides: Array<[side: Side, name: string, opposite: Side, oppositeName: string]> = [
  ["left", "Left", "right", "Right"],
  ["right", "Right", "left", "Left"],
  ["top", "Top", "bottom", "Bottom"],
  ["bottom", "Bottom", "top", "Top"],
];

const axes: Array<[axis: Axis, position: string, size: string]> = [
  ["x", "Left", "Width"],
  ["y", "Top", "Height"],
];

type Rule = (this: ViewProxy, ...values: any[]) => void;

/** The rules' calls are alike for all sides and axes. */
const rules: Record<string, Rule> = {};

for (const [side, name, opposite, oppositeName] of sides) {
  const align = (edge: Side): Rule =>
    function (dependency?: ViewProxy) {
      if (dependency) this.box.align(side, dependency.box, edge);
    };
  rules[`Align${name}To${name}`] = align(side);
  rules[`Align${name}To${oppositeName}`] = align(opposite);
  rules[`Unset${name}Dependency`] = function () {
    this.box.unalign(side);
  };
  rules[`Set${name}Inset`] = function (value: number, percent: boolean) {
    this.box.setInset(side, value, percent);
  };
  rules[`Unset${name}Inset`] = function () {
    this.box.unsetInset(side);
  };
}

for (const [axis, position, size] of axes) {
  rules[`Set${position}Offset`] = function (value: number, percent: boolean) {
    this.box.setOffset(axis, value, percent);
  };
  rules[`Unset${position}Offset`] = function () {
    this.box.unsetOffset(axis);
  };
  rules[`SetFixed${position}Position`] = function (value: number) {
    this.box.setFixedPosition(axis, value);
  };
  rules[`UnsetFixed${position}Position`] = function () {
    this.box.setFixedPosition(axis, null);
  };
  rules[`SetFixed${size}`] = function (value: number) {
    this.box.setFixedSize(axis, value);
  };
  rules[`UnsetFixed${size}`] = function () {
    this.box.setFixedSize(axis, null);
  };
}

const functions = ViewProxy.prototype as unknown as Functions;
for (const [name, rule] of Object.entries(rules)) functions[`View_Layout${name}`] = rule;
for (const [axis, , size] of axes) {
  functions[`View_SetUpdate${size}`] = function (this: ViewProxy, on: boolean) {
    this.box.setMeasured(axis, on);
  };
}
