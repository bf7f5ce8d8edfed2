// What a list can be narrowed down to, as rows of a table, and what the server is asked for when some of them are chosen.
import { startOfDay } from '#core/model/day-number.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Query } from '#core/network/index.ts';
import { type Choices, nameIn } from '../choices.ts';
import { filterBy } from '../list-query.ts';

interface Named {
  /** The field of the records that is compared; what compares others says so in `query`. */
  readonly key: string;
  readonly label: TextTriple;
}

/** On or off. Where it is the only filter, the button in the header turns it. */
interface SwitchFilter extends Named {
  readonly kind: 'switch';
  readonly help?: TextTriple;
  readonly query: Query;
}

/** One of a few, or of another list. */
interface ChoiceFilter extends Named {
  /** Side by side, as pills of which a second tap lets go, or in a sheet of their own. */
  readonly kind: 'segments' | 'chips' | 'pick';
  readonly options: Choices;
  /** What no choice is called; "All" when left out. */
  readonly none?: TextTriple;
  readonly query?: (chosen: string) => Query;
  /** Stands above the list for everybody to see, and not in the sheet. */
  readonly isAbove?: true;
  /** The order of the list; it lets everything through. */
  readonly isOrder?: true;
}

/** Any number of pills. */
interface SeveralFilter extends Named {
  readonly kind: 'several';
  readonly options: Choices;
}

/** From one day to another, both of them included. */
interface DaysFilter extends Named {
  readonly kind: 'days';
}

export type ListFilter = SwitchFilter | ChoiceFilter | SeveralFilter | DaysFilter;

/** By the key of the filter: "on", the key of an option, several of them joined by commas, or two moments as the server takes them. */
export type Chosen = Readonly<Record<string, string | undefined>>;

const split = (text: string | undefined, separator: string) => (text ? text.split(separator) : []);

export const severalIn = (chosen: string | undefined) => split(chosen, ',');

export const toggled = (chosen: string | undefined, option: string): string | undefined => {
  const held = severalIn(chosen);
  const next = held.includes(option) ? held.filter((other) => other !== option) : [...held, option];
  return next.join(',') || undefined;
};

export type Days = readonly [from: Date | null, to: Date | null];

export function daysIn(chosen: string | undefined): Days {
  const [from, to] = split(chosen, '//').map((moment) => (moment ? new Date(moment) : null));
  return [from ?? null, to ?? null];
}

/** The last day counts to its end. */
export const daysText = ([from, to]: Days): string | undefined =>
  from || to
    ? [from && startOfDay(from).toISOString(), to && new Date(+startOfDay(to, 1) - 1).toISOString()].join('//')
    : undefined;

function queryOf(filter: ListFilter, chosen: string): Query {
  if (filter.kind === 'switch') return filter.query;
  if (filter.kind === 'several') return filterBy(filter.key, 'in', chosen);
  if (filter.kind === 'days') return filterBy(filter.key, 'range', chosen);
  return filter.query?.(chosen) ?? filterBy(filter.key, 'eq', chosen);
}

export const filterQuery = (filters: readonly ListFilter[], chosen: Chosen): Query =>
  Object.assign({}, ...filters.map((filter) => chosen[filter.key] && queryOf(filter, chosen[filter.key]!)));

export const isOrder = (filter: ListFilter) => 'isOrder' in filter;

/** What is said of each filter in force. */
export const filterNames = (filters: readonly ListFilter[], chosen: Chosen): readonly TextTriple[] =>
  filters
    .filter((filter) => chosen[filter.key] && !isOrder(filter))
    .map((filter) => ('options' in filter && nameIn(filter.options, chosen[filter.key]!)) || filter.label);

export const without = (filters: readonly ListFilter[]): Chosen =>
  Object.fromEntries(filters.map(({ key }) => [key, undefined]));
