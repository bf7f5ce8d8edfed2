// What was told lately, as "both together", "the second one" and "which of them" go back to it.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { HeldKind } from './books/held.ts';
import type { Asked, Mark, Row, SlotName, Told } from './form.ts';
import { isThing } from './slots/same-things.ts';
import type { Slots } from './slots/slots.ts';

const heldKinds: Partial<Record<Row['kind'], HeldKind>> = {
  ...{ cheque: 'cheque', plan: 'plan', goal: 'goal', budget: 'budget', debt: 'debt', person: 'debt', rule: 'rule' },
};
/** What people call such a record. */
export const heldKindOf = ({ kind }: Row): HeldKind | undefined => heldKinds[kind];

/** As the next question names it. */
export const named = ({ kind, name }: Row): Mark => ({
  slot: kind === 'person' || kind === 'debt' ? 'who' : kind === 'account' ? 'account' : 'what',
  said: name,
});

/** Those that have the same key as one, with all that they come to. */
export const summedBy = (rows: readonly Row[], key: (row: Row) => unknown): readonly Row[] =>
  [...Map.groupBy(rows, key).values()].map((all) => {
    const rials = all.reduce((sum, row) => sum + (row.rials ?? 0), 0);
    return all.length > 1 ? { ...all[0]!, rials } : all[0]!;
  });
/** Of each person all debts together, as of everything else the record. */
export const perPerson = (rows: readonly Row[]): readonly Row[] =>
  summedBy(rows, (row) => (row.kind === 'person' ? row.id : row));

/** Their first row is the one that was meant, and the others come behind it. */
export const picks = /^(?:which|cheque)\.|\.(?:largest|smallest|most|least|next|top)$/;

/** "How much without the rent?", after what most was spent on */
export const asSum = (form: string): string => form.replace(/^(spent|earned)\.(?:top|largest|list|why)$/, '$1.sum');

/** The one record of which was spoken. */
export function focusOf([last]: readonly Told[]): Row | undefined {
  const rows = last?.facts.rows ?? [];
  const isOne = rows.every(({ id, kind }) => kind === rows[0]!.kind && id === rows[0]!.id);
  return isOne || (last && (last.form.startsWith('thing.') || picks.test(last.form))) ? rows[0] : undefined;
}

/** The list from which the last one was taken, or which was just told. */
export function listIn(told: readonly Told[]): readonly Row[] {
  const focus = told[0]?.facts.rows?.length === 1 ? told[0].facts.rows[0] : undefined;
  // "The third?", after "the second": the payments of that one are no such list.
  const isPicked = (rows: readonly Row[]) => rows.some(({ kind, name }) => kind === 'category' && name === picked);
  const picked = told[0]?.marks.find(({ slot }) => slot === 'what')?.said;
  const whole = told.slice(1).find(({ facts }) => isPicked(facts.rows ?? []))?.facts.rows;
  if (whole) return whole;
  const isOfIt = ({ facts: { rows = [] } }: Told) =>
    rows.length > 1 && (!focus || rows.some(({ id }) => id === focus.id));
  const list = told.find(isOfIt)?.facts.rows ?? [];
  // "How many in all?", after "the next one?": that was told with those behind it.
  const isLonger = ({ facts: { rows = [] } }: Told) =>
    rows.length > list.length && list.every(({ id }) => rows.some((row) => row.id === id));
  return (picks.test(told[0]?.form ?? '') && told.find(isLonger)?.facts.rows) || list;
}

const telling: readonly SlotName[] = ['what', 'who', 'account', 'when'];

/** "فقط خوراکی" after all of the week tells a part of it, and no second sum. */
export const isPartOf = ({ facts: { rows = [] } }: Told, { facts: { rows: whole = [] } }: Told): boolean =>
  rows[0]?.kind === 'transaction' && rows.every(({ id }) => whole.some((one) => one.id === id));

/** "دفعه‌ی قبلش چند بود؟": one payment, with all that it came to. */
const paidIn = ({ facts: { rials, rows: [row, ...more] = [] } }: Told): Row | undefined =>
  row?.kind === 'transaction' && more.length === 0 && row.rials === rials ? row : undefined;

/** The same asked of several things or times, the first first: each with its sum. */
export function answersIn(told: readonly Told[]): readonly Row[] {
  const asked = told.filter((one) => !one.isReckoned || paidIn(one));
  const others = asked.findIndex(({ form }) => form !== asked[0]!.form);
  const alike = others < 0 ? asked : asked.slice(0, others);
  const same = alike.filter((one) => one === asked[0] || !isPartOf(asked[0]!, one));
  const said = same.map(({ marks }) => marks.filter(({ slot }) => telling.includes(slot)).map((mark) => mark.said));
  const rows = same.flatMap(({ facts: { rials, day, rows = [] } }, at): readonly Row[] => {
    const [record, ...more] = rows;
    if (record && more.length === 0 && record.kind !== 'transaction')
      return [{ ...record, rials: record.rials ?? rials ?? 0 }];
    // "رستوران" is said of each of them, and tells none apart.
    const then = day && more.length === 0 ? formatJalaliDateLong(new Date(day), 'fa') : '';
    const own = said[at]!.filter((one) => !said.every((all) => all.includes(one))).join(' ') || then;
    return rials === undefined ? [] : [{ kind: 'sum', id: own, name: own, rials, ...(day && { day }) }];
  });
  // Asked again "without petrol", the newer one counts.
  return [...new Map(rows.reverse().map((row) => [`${row.kind} ${row.id}`, row])).values()];
}

/**
 * What can be added up or compared: the records of a list, several answers, else the payments of the last one.
 * @param count so many were meant: "both" are two answers rather than two of many records
 */
export function comparedIn(told: readonly Told[], count?: number): readonly Row[] {
  const rows = told[0]?.facts.rows ?? [];
  const answers = answersIn(told);
  const isOfAnswers = count === 2 && answers.length === 2 && perPerson(rows).length !== 2;
  if (!isOfAnswers && perPerson(rows).length > 1 && rows[0]!.kind !== 'transaction') return listIn(told);
  const list = listIn(told);
  return answers.length > 1 ? answers : perPerson(list).length > 1 ? list : [];
}

/** Of a time as it is called everywhere: "والشهر الماضي" was typed. */
export const nameOf = (slots: Slots, { kind, name }: Row): string =>
  (kind === 'sum' &&
    slots.isTime(name) &&
    !isThing(name) &&
    slots.with([{ slot: 'when', said: name }]).period()?.name) ||
  name;

export function quoted({ basis: { t }, slots }: Asked, row: Row): string {
  const name = nameOf(slots, row);
  return name && t(`«${name}»`, `“${name}”`, `«${name}»`);
}
