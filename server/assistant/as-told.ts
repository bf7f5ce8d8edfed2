// What happened, told in the plain words of the assistant, is written down as it stands: nothing else can be meant by them.
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Database } from '#server/store/database.ts';
import { sameWord } from './lexicon/same-words.ts';
import { intentsOf } from './office.ts';
import type { Outcome } from './talk.ts';
import type { Answer } from './tool.ts';
import { entriesOf } from './tools/ledger/entries.ts';
import { plainlyTold } from './tools/plainly-told.ts';
import { withNext } from './tools/proposing.ts';
import { tools } from './tools.ts';
import { layers } from './turns.ts';
import { type Listener, understandAs } from './understand.ts';
import { isGivenName } from './words/people.ts';
import { spelled } from './words/spelling.ts';

const nothing = 'چیزی برای ثبت نیست';
const nextOne = /، (?=[^«»]* (?:خرج|درآمد|نسیه|چک) «)/u;

/** "۶۵۰ خرج «دکتر»، ۳۸۰ خرج «دارو»": one proposal at a time. */
export function firstTold(text: string): readonly [first: string, rest: string] {
  const [first = '', ...others] = text.split(nextOne);
  return plainlyTold(first) ? [first, others.join('، ')] : [text, ''];
}

export const withRest = (basis: Basis, answer: Answer | undefined, rest: string): Answer | undefined =>
  answer?.action && rest ? withNext(basis, answer, rest) : answer;

const namesOf = ({ recordsOf }: Basis): readonly string[] => [
  ...recordsOf('hesab-banki', HesabBanki).map(({ name }) => name),
  ...recordsOf('hadaf', Hadaf).map(({ onvan }) => onvan),
  ...recordsOf('recurring-transaction', RecurringTransaction).map(({ title }) => title ?? ''),
];

/** Who lives here, and has no debts with the others. */
export const isOfHouse = (basis: Basis, who: string): boolean =>
  isGivenName(spelled(who)) &&
  !entriesOf(basis).some(({ kind, called }) => kind === 'debt' && called.has(sameWord(who))) &&
  namesOf(basis).some((name) => name.split(/\s+/).includes(who));

/** "۵۰۰ تومن دادم دست هستی": what a child of the house gets is not lent. */
function withinFamily(basis: Basis, text: string): string {
  const { deed, to = '' } = plainlyTold(text) ?? {};
  return deed === 'قرض' && isOfHouse(basis, to) ? text.replace(`قرض به «${to}»`, `خرج «${to}»`) : text;
}

/** Undefined for any other sentence. */
export function asTold(db: Database, listener: Listener, text: string): Outcome | undefined {
  const { t } = listener.basis;
  const outcome = { layer: layers.intent, reason: 'matched' } as const;
  if (text === nothing) {
    const answer = { text: t('باشه، چیزی ثبت نمی‌کنم.', 'All right, I write nothing down.', 'حسنًا، لا أسجّل شيئًا.') };
    return { ...outcome, answer, intent: null };
  }
  const [first, rest] = firstTold(withinFamily(listener.basis, text));
  const intent = plainlyTold(first)?.intent;
  if (!intent) return;
  const { answer, choose = answer?.choose } = understandAs(db, listener, [first], intent) ?? {};
  if (!answer && !choose) return;
  return {
    answer: withRest(listener.basis, answer, rest),
    choose,
    sources: tools[intentsOf(db).intents.get(intent)!.tool]!.sources,
    ...outcome,
    intent,
  };
}
