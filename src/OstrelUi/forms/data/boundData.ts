/** The values of a form's controls: how they are asked of the host, and what comes back. */

export interface DataRequest {
  Binding: string;
  ElementId: string;
  IsRequired?: unknown;
}

export interface BoundValue {
  Binding: string;
  ElementId: string;
  Value?: unknown;
  /** "None" when there is no such property, "Hidden" when it isn't to be seen; else how its values are read. */
  DataType?: string;
  IsReadOnly?: unknown;
}

export interface DataAnswer {
  BoundData?: BoundValue[] | null;
  /** The whole record, with its related ones. */
  FullData?: FormRecord | null;
}

/** A record of the host's, by property. */
export type FormRecord = Record<string, unknown>;
