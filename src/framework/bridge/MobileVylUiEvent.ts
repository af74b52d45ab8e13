/** An event that lives as long as what it tells of: whoever receives it hears of its changes through it. */
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { mobilevyl } from "./nameSpace.ts";
import { QvSharedResource } from "./QvSharedResource.ts";

type EventClass<T extends MobileVylUiEvent> = new () => T;

/** The classes that an application has put in the place of others. */
const replacements = new Map<EventClass<MobileVylUiEvent>, EventClass<MobileVylUiEvent>>();

export class MobileVylUiEvent extends QvSharedResource {
  /** The kinds an event belongs to, as bits. */
  static readonly Type = { Event: 1, Pointer: 2, Mouse: 4, Touch: 8 } as const;

  /** For receivers to mark the event as dealt with. */
  Handled = false;
  /** The answer to the host; null leaves it open. */
  SystemEventHandled: boolean | null = true;
  SystemEventId = -1;
  Type: number = MobileVylUiEvent.Type.Event;
  State = -1;
  PreviousState = -1;
  /** The view on which it started. */
  ViewId = -1;
  /** Called in order on every change after the creation. */
  ChangeCallbacks: Array<(event: any) => void> = [];

  constructor() {
    super(null, null, null);
  }

  get View(): MobileVylUiView | undefined {
    return mobilevyl.s_views.get(this.ViewId) as MobileVylUiView | undefined;
  }

  /** The class that `CreateEvent` of this class makes. */
  static GetConstructor<T extends MobileVylUiEvent>(this: EventClass<T>): EventClass<T> {
    return (replacements.get(this) as EventClass<T> | undefined) ?? this;
  }

  /** From now on every event of this kind is made of the given class. */
  static SetConstructor<T extends MobileVylUiEvent>(this: EventClass<T>, replacement: EventClass<T>): void {
    replacements.set(this, replacement);
  }

  static CreateEvent<T extends MobileVylUiEvent>(this: EventClass<T>): T {
    return new ((replacements.get(this) as EventClass<T> | undefined) ?? this)();
  }

  /** True when the event is of all the given kinds. */
  IsType(kinds: number): boolean {
    return (this.Type & kinds) === kinds;
  }

  OnChange(_event: MobileVylUiEvent): void {}

  /** Tells the event's own hook, then the callbacks. */
  _NotifyChange(): void {
    this.OnChange(this);
    for (const callback of [...this.ChangeCallbacks]) callback(this);
  }

  override OnFinalize(): void {
    delete (this as Partial<this>).OnChange;
    this.ChangeCallbacks = [];
    super.OnFinalize();
  }
}
