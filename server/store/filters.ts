// What a list is narrowed down to: q[FIELD]=OPERATOR//VALUE//VALUE. Several fields, joined by commas, are searched as one.
import { docOf, numberOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';

interface Filter {
  readonly fields: readonly string[];
  readonly operator: keyof typeof tests;
  readonly values: readonly string[];
}

const isNothing = (value: unknown) => value === null || value === undefined || value === '';
const textOfValue = (value: unknown) => (isNothing(value) ? '' : String(value));

/** Numbers by their size, everything else as texts: moments are written so that the later one is the greater text. */
function isAtMost(one: unknown, other: unknown): boolean {
  const [a, b] = [numberOrNull(one), numberOrNull(other)];
  return a !== null && b !== null ? a <= b : textOfValue(one) <= textOfValue(other);
}

const tests = {
  eq: (value: unknown, [wanted = '']: readonly string[]) => textOfValue(value) === wanted,
  in: (value: unknown, [wanted = '']: readonly string[]) => wanted.split(',').includes(textOfValue(value)),
  like: (value: unknown, [words = '']: readonly string[]) =>
    normalizeForSearch(textOfValue(value)).includes(normalizeForSearch(words)),
  /** An end that is empty is open. */
  range: (value: unknown, [from = '', to = '']: readonly string[]) =>
    !isNothing(value) && (from === '' || isAtMost(from, value)) && (to === '' || isAtMost(value, to)),
  nil: isNothing,
  nonil: (value: unknown) => !isNothing(value),
};

/** Undefined for a query with a filter that nobody understands: it must not show everything. */
export function filtersIn(query: unknown): readonly Filter[] | undefined {
  const filters: Filter[] = [];
  for (const [name, asked] of Object.entries(docOf(query))) {
    const [, fields] = /^q\[([\w,]+)\]$/.exec(name) ?? [];
    if (!fields) continue;
    const [operator = '', ...values] = String(asked).split('//');
    if (!Object.hasOwn(tests, operator)) return;
    filters.push({ fields: fields.split(','), operator: operator as Filter['operator'], values });
  }
  return filters;
}

export const fits = (doc: Doc, filters: readonly Filter[]): boolean =>
  filters.every(({ fields, operator, values }) => {
    const [field = ''] = fields;
    const value = fields.length === 1 ? doc[field] : fields.map((name) => textOfValue(doc[name])).join(' ');
    return tests[operator](value, values);
  });
