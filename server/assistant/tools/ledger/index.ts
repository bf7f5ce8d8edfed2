// Cheques, loans and debts, as people speak of them in passing: what decides nothing is passed over here, such as a reason or a
// feeling, once it is clear what is meant and what is asked of it.
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import { type Answer, tool } from '../../tool.ts';
import { type Saying, sayingsOf } from '../things/asked.ts';
import { heldOn } from '../things/purse.ts';
import { type Found, saidWith } from '../things/thing.ts';
import { coverageOf } from './covered.ts';
import { cuesIn } from './cues.ts';
import { type Entry, entriesOf } from './entries.ts';
import { toldOfAll } from './many.ts';
import { flowIn, isOfStranger, kindIn, meantIn } from './meant.ts';
import { toldOf } from './one.ts';

/** These change what is asked, wherever they stand. */
const binding = ['if', 'without', 'above', 'below', 'compare', 'remind', 'note', 'delete', 'set', 'edit'];

const sayingsIn = (reading: Reading): readonly Saying[] => [...sayingsOf(reading), ...cuesIn(reading.words)];

/** "توش چقدر هست؟" after a cheque is about that one. */
function spokenOf(reading: Reading, sayings: readonly Saying[], all: readonly Entry[]) {
  const { before } = reading;
  const isWhole = saidWith(sayings, 'cheques', 'loans', 'owing', 'owed').length > 0;
  return meantIn(reading, sayings, all) ?? (before && !isWhole ? meantIn(before, sayingsIn(before), all) : undefined);
}

function aboutLedger(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { now, t } = basis;
  const sayings = sayingsIn(reading);
  const all = entriesOf(basis);
  const calendar = {
    title: t('تقویم سررسیدها', 'Calendar of payments due', 'تقويم الاستحقاقات'),
    route: '/app/calendar',
  };
  const meant = spokenOf(reading, sayings, all);
  const coverage =
    saidWith(sayings, 'covered').length > 0 ? coverageOf(basis, reading, sayings, all, meant) : undefined;
  if (coverage) return { text: coverage, links: [calendar] };
  if (saidWith(sayings, ...binding).length > 0) return;
  const [entry, ...others] = meant?.entries ?? [];
  if (meant && entry) {
    const isPresent = meant.times.every(({ period: { from, to } }) => +from <= now && +to > now);
    const text = isPresent && others.length === 0 ? toldOf(basis, entry, sayings) : undefined;
    return text ? { text, links: [{ title: entry.thing.title, route: entry.thing.route }] } : undefined;
  }
  const [kind, flow] = [kindIn(sayings), flowIn(reading, sayings)];
  const isOfDebts = kind !== undefined || flow === 'in' || saidWith(sayings, 'owing', 'owed', 'late').length > 0;
  if (!isOfDebts || isOfStranger(reading) || reading.amounts.length > 0) return;
  const text = toldOfAll({
    ...{ question, sayings, entries: kind ? all.filter((one) => one.kind === kind) : all, flow },
    periods: reading.times.map(({ period }) => (+period.to <= now ? (period.ahead ?? period) : period)),
  });
  return text ? { text, links: [calendar] } : undefined;
}

/** Of debts these are asked so that no other answer would do. */
const exact = ['weekday', 'covered', 'late', 'reason'];

/** "چک مبل تو تعطیلی نخوره؟" and not merely its day. */
export function findExactly(question: Question): Found | undefined {
  const { reading, basis } = question;
  if (saidWith(cuesIn(reading.words), ...exact).length === 0) return;
  const sayings = sayingsIn(reading);
  const isNamed = meantIn(reading, sayings, entriesOf(basis))?.entries.length === 1;
  if (!isNamed || heldOn(question, sayings)) return;
  const answer = aboutLedger(question);
  const [link] = answer?.links ?? [];
  if (!answer || !link) return;
  const { pieces, times, amounts, counts, heard, unknown } = reading;
  return {
    things: [{ ...link, facts: [['?sum', () => answer.text]] }],
    source: 'list_dong_balances',
    said: [...pieces, ...times, ...amounts, ...counts, ...heard, ...unknown],
  };
}

export const ledgerTools = {
  tell_of_ledger: tool(
    ['چک، وام و بدهی', 'cheques, loans and debts', 'الشيكات والقروض والديون'],
    ['list_dong_balances'],
    aboutLedger,
  ),
};
