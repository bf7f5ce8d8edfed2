// Records: plain read-only objects. One definition gives reader, stored JSON, request body and description.
// A changed copy is a spread. Amounts and dates stay texts; money.ts and jalali.ts compute with them.
import { dayAsHeld, dayHere } from './day-number.ts';

export type Doc = Record<string, unknown>;

/** How edits of the same record join, in a form that was open for long or on two phones. */
export interface Joining {
  /** By name; what only the server sets, and what others mean for joining, stands with the field. */
  // biome-ignore lint/suspicious/noExplicitAny: fields of every kind stand side by side
  readonly fields: Readonly<Record<string, Field<any>>>;
  /** Fields that mean something only together as the person sees them: 500 tomans are not 500 rials. */
  readonly together: readonly (readonly string[])[];
}

export interface RecordType<T> extends Joining {
  readonly name: string;
  /** Reads a JSON object; throws a TypeError on a member of the wrong type. */
  read(value: unknown): T;
  /** The document that the local store keeps: every field that is not null, in declaration order. */
  toJson(record: T): Doc;
  /** The body of a create or an edit. */
  body(record: T): Doc;
  describe(record: T): string;
}

export interface Field<T> {
  read(value: unknown): T;
  /** How a value that is not null is written into a request body, when not as it is. */
  body?(value: T): unknown;
  /** The same for the document that is stored. */
  toJson?(value: T): unknown;
  /** The definition of a nested record or of each element of a list of them. */
  // biome-ignore lint/suspicious/noExplicitAny: a field may hold any record
  of?: () => RecordType<any>;
  /** Only the server sets it: no device sends it. */
  readonly byServer?: true;
  /** No request mentions it while it is null. */
  readonly unlessEmpty?: true;
  readonly joins?: Joins;
}

/**
 * What is special about a field that two people changed:
 * - advancing: it only moves on, by itself or with a payment, which is nobody's word about the record;
 * - arranged: the later arrangement holds, and nobody needs to be asked;
 * - total: a later change added to it and did not replace it;
 * - collected: a list of which each person adds or takes away single things;
 * - written: a long text, in which each person changes single lines.
 */
type Joins = 'advancing' | 'arranged' | 'total' | 'collected' | 'written';

// biome-ignore lint/suspicious/noExplicitAny: fields of every kind stand side by side
type Fields = Record<string, Field<any>>;
type RecordOf<F> = { readonly [K in keyof F]: F[K] extends Field<infer T> ? T : never };
type Name<F> = Extract<keyof F, string>;

export const isDoc = (value: unknown): value is Doc =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function kind<T>(expected: string, take: (value: unknown) => T | undefined) {
  const read = (value: unknown): T => {
    const taken = take(value);
    if (taken === undefined) throw new TypeError(`${expected} expected, got ${typeof value}`);
    return taken;
  };
  return {
    must: { read } as Field<T>,
    or: <D extends T | null>(fallback: D) =>
      ({ read: (value) => (value == null ? fallback : read(value)) }) as Field<D extends null ? T | null : T>,
  };
}

const textKind = kind('text', (v) => (typeof v === 'string' ? v : undefined));
const flagKind = kind('flag', (v) => (typeof v === 'boolean' ? v : undefined));
const numberKind = kind('number', (v) => (typeof v === 'number' ? v : undefined));
const wholeKind = kind('number', (v) => (typeof v === 'number' ? Math.trunc(v) : undefined));
const docKind = kind('object', (v) => (isDoc(v) ? v : undefined));
const listKind = kind('list', (v) => (Array.isArray(v) ? (v as unknown[]) : undefined));
const dateKind = kind('date', (v) => (typeof v === 'string' ? isoText(v) : undefined));
const sentAsUtc = <T extends string | null>(field: Field<T>): Field<T> => ({
  ...field,
  body: (date) => date && requestDateText(date),
});

export const textMust = textKind.must;
export const id = textMust;
export const text = textKind.or(null);
export const textOr = textKind.or<string>;
export const amount = textOr('0');
export const intMust = wholeKind.must;
export const int = (fallback = 0) => wholeKind.or<number>(fallback);
export const intOrNull = wholeKind.or(null);
export const real = (fallback = 0) => numberKind.or<number>(fallback);
export const realOrNull = numberKind.or(null);
export const flag = (fallback = false) => flagKind.or<boolean>(fallback);
export const raw = docKind.or(null);
export const date = sentAsUtc(dateKind.or(null));
export const dateMust = sentAsUtc(dateKind.must);
/** A day on which something falls due, begins or ends: the same one on phones whose clocks stand differently. */
const sameDayAbroad = <T extends string | null>(field: Field<T>): Field<T> => ({
  read: (value) => {
    const held = field.read(value);
    return held && (dayHere(held) as T);
  },
  body: (day) => day && dayAsHeld(requestDateText(day)),
  toJson: (day) => day && dayAsHeld(day),
});
export const day = sameDayAbroad(dateKind.or(null));
export const dayMust = sameDayAbroad(dateKind.must);
export const texts = (...fallback: string[]): Field<readonly string[]> => ({
  read: (value) => (value == null ? fallback : listKind.must.read(value).map(textKind.must.read)),
});
/** For a list that few records have. */
export const textsOrNull: Field<readonly string[] | null> = {
  read: (value) => (value == null ? null : listKind.must.read(value).map(textKind.must.read)),
};
/** Whole numbers, cut towards zero. */
export const ints: Field<readonly number[]> = {
  read: (value) => (value == null ? [] : listKind.must.read(value).map(wholeKind.must.read)),
};
export const one = <T>(of: () => RecordType<T>): Field<T | null> => ({
  of,
  read: (value) => (value == null ? null : of().read(value)),
});
export const many = <T>(of: () => RecordType<T>): Field<readonly T[]> => ({
  of,
  read: (value) => (value == null ? [] : listKind.must.read(value).map((item) => of().read(item))),
});

const marked =
  (mark: Pick<Field<unknown>, 'byServer' | 'unlessEmpty' | 'joins'>) =>
  <T>(field: Field<T>): Field<T> => ({ ...field, ...mark });
export const byServer = marked({ byServer: true });
export const unlessEmpty = marked({ unlessEmpty: true });
export const advancing = marked({ joins: 'advancing' });
export const arranged = marked({ joins: 'arranged' });
export const total = marked({ joins: 'total' });
export const collected = marked({ joins: 'collected' });
export const written = marked({ joins: 'written' });

const each = (value: unknown, write: (item: unknown) => unknown) =>
  Array.isArray(value) ? value.map(write) : write(value);

interface Rules<F> {
  readonly together?: readonly (readonly Name<F>[])[];
  /** What the body needs beyond copying fields. */
  readonly finish?: (body: Doc, record: RecordOf<F>) => void;
}

export function record<F extends Fields>(
  name: string,
  fields: F,
  { together = [], finish }: Rules<F> = {},
): RecordType<RecordOf<F>> {
  const all = Object.entries(fields);
  // The path names the record.
  const sent = all.filter(([key, field]) => key !== 'id' && !field.byServer);
  return {
    name,
    fields,
    together,
    read(value) {
      const doc = docKind.must.read(value);
      const result: Doc = {};
      for (const [key, field] of all) result[key] = field.read(doc[key]);
      return result as RecordOf<F>;
    },
    toJson(value) {
      const doc: Doc = {};
      for (const [key, field] of all) {
        const held = value[key];
        if (held == null) continue;
        if (field.toJson) doc[key] = field.toJson(held);
        else doc[key] = field.of ? each(held, field.of().toJson) : held;
      }
      return doc;
    },
    body(value) {
      const body: Doc = {};
      for (const [key, field] of sent) {
        const held = value[key];
        if (held == null) {
          if (!field.unlessEmpty) body[key] = null;
        } else if (field.body) body[key] = field.body(held);
        else body[key] = field.of ? each(held, field.of().body) : held;
      }
      finish?.(body, value);
      return body;
    },
    describe(value) {
      const parts = all.map(([key, field]) => {
        const held = value[key];
        return `${key}: ${describeValue(field.of && held ? each(held, field.of().describe) : held)}`;
      });
      return `${name}(${parts.join(', ')})`;
    },
  };
}

export function describeValue(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(describeValue).join(', ')}]`;
  if (!isDoc(value)) return String(value);
  const members = Object.entries(value).map(([key, held]) => `${key}: ${describeValue(held)}`);
  return `{${members.join(', ')}}`;
}

const isoPattern = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d)(?::(\d\d)(?:[.,](\d{1,6})\d*)?)?(Z|[+-]\d\d(?::?\d\d)?)?)?$/i;

/**
 * Nearly every date comes in the held form already, and lists hold many. A day that not every month has is looked at
 * more closely: 29 February may be 1 March.
 */
const heldForm = /^\d{4}-(?:0[1-9]|1[0-2])-(?:0[1-9]|1\d|2[0-8])T(?:[01]\d|2[0-3]):[0-5]\d:[0-5]\d\.\d{3}Z$/;

/**
 * The one form in which dates are held: ending in "Z" when the source named a zone, without a zone when it did not,
 * microseconds kept. So a date never changes its zone silently, and equal dates are equal texts.
 */
export function isoText(source: string): string | undefined {
  if (heldForm.test(source)) return source;
  const match = isoPattern.exec(source.trim());
  if (!match) return;
  const [, day, minutes = '00:00', seconds = '00', fraction = '', zone] = match;
  const digits = fraction.padEnd(6, '0');
  const micros = digits.endsWith('000') ? '' : digits.slice(3);
  const offset = zone?.toUpperCase().replace(/^([+-]\d\d):?(\d\d)?$/, (_, h, m) => `${h}:${m ?? '00'}`) ?? '';
  const local = `${day}T${minutes}:${seconds}.${digits.slice(0, 3)}`;
  const instant = new Date(local + offset);
  if (Number.isNaN(+instant)) return;
  return zone ? instant.toISOString().replace('Z', `${micros}Z`) : local + micros;
}

/** A held date as the server wants it: the instant in UTC. */
export function requestDateText(held: string): string {
  if (held.endsWith('Z')) return held;
  const micros = (held.split('.')[1] ?? '').slice(3);
  return new Date(held).toISOString().replace('Z', `${micros}Z`);
}
