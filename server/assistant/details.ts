// "More detail" after an answer.
import { intentsOf } from './office.ts';
import { questionOf } from './readings.ts';
import type { Outcome, Talk } from './talk.ts';
import { tools } from './tools.ts';
import { layers } from './turns.ts';
import { understandAs } from './understand.ts';

/** Where an answer has no single entries to show, this tells more of the same matter. */
const deeper: Readonly<Record<string, string>> = {
  ...{ next_installment: 'debts', debt_free: 'debts', installments_of_month: 'debts', who_owes: 'debts' },
  ...{ debts: 'debt_order', dues_share: 'commitments', next_income: 'earned', dues: 'plan', cheques: 'dues' },
  ...{ health: 'plan', runs_short: 'plan', a_day: 'plan', plan: 'dues', review: 'compare', compare: 'trend' },
  ...{ balances: 'net_worth', net_worth: 'assets', assets: 'best_asset', saved: 'compare', capacity: 'cut_down' },
  ...{ goals: 'capacity', budgets: 'compare', reserve: 'capacity', cut_down: 'trend' },
};

/** "More detail": the last answer by its single entries, or more of the same matter. */
export function inDetail({ db, listener, turns }: Talk): Outcome | undefined {
  const last = turns.find(({ intent, layer }) => intent && layer !== layers.choices && intent !== 'more');
  const { intents } = intentsOf(db);
  const held = intents.get(last?.intent ?? '');
  if (!last || !held) return;
  const said = [...last.before, last.question];
  const before = understandAs(db, listener, said, held.key)?.answer;
  const listed = understandAs(db, listener, said, held.key, undefined, { shape: 'list' })?.answer;
  const next = intents.get(deeper[held.key] ?? '');
  const { t } = listener.basis;
  const isNew = listed && listed.text !== before?.text;
  const further = next && understandAs(db, listener, [questionOf(next, t)], next.key)?.answer;
  const rest = {
    text: t('بیشتر از این چیزی ثبت نشده است.', 'Nothing more than that is recorded.', 'لم يُسجَّل أكثر من ذلك.'),
    links: before?.links ?? [],
  };
  const { sources } = tools[(isNew || !next ? held : next).tool]!;
  return {
    ...{ answer: isNew ? listed : (further ?? rest), sources },
    ...{ layer: layers.intent, reason: 'matched', intent: 'more' },
  };
}
