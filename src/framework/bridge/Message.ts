/** One message to or from the host. */

const dataKey = "__mobilevyl_message_data";
const idKey = "__mobilevyl_message_id";

export class Message {
  readonly m_type: string;
  readonly m_json: Record<string, unknown> = {};

  /** Left-out data leaves the message without data; null is data. */
  constructor(type: string, data?: unknown) {
    this.m_type = type;
    if (data !== undefined) this.m_json[dataKey] = data;
  }

  GetType(): string {
    return this.m_type;
  }

  GetData(): any {
    return this.m_json[dataKey];
  }

  _SetId(n: number): void {
    this.m_json[idKey] = `js_${n}`;
  }

  _GetId(): string {
    return (this.m_json[idKey] as string | undefined) ?? "0";
  }

  _GetJson(): Record<string, unknown> {
    return this.m_json;
  }
}
