// What happened, told in the plain words of the assistant, is written down as it stands: nothing else can be meant by them.
import type { Database } from '#server/store/database.ts';
import { intentsOf } from './office.ts';
import type { Outcome } from './talk.ts';
import { plainlyTold } from './tools/plainly-told.ts';
import { withNext } from './tools/proposing.ts';
import { tools } from './tools.ts';
import { layers } from './turns.ts';
import { type Listener, understandAs } from './understand.ts';

const nothing = 'چیزی برای ثبت نیست';
const nextOne = /، (?=[^«»]* (?:خرج|درآمد) «)/u;

/** "۶۵۰ خرج «دکتر»، ۳۸۰ خرج «دارو»": the first is prepared, and the rest comes next. */
export function asTold(db: Database, listener: Listener, text: string): Outcome | undefined {
  const { t } = listener.basis;
  const outcome = { layer: layers.intent, reason: 'matched' } as const;
  if (text === nothing) {
    const answer = { text: t('باشه، چیزی ثبت نمی‌کنم.', 'All right, I write nothing down.', 'حسنًا، لا أسجّل شيئًا.') };
    return { ...outcome, answer, intent: null };
  }
  const [first = '', ...others] = text.split(nextOne);
  const intent = plainlyTold(first)?.intent;
  if (!intent) return;
  const { answer, choose = answer?.choose } = understandAs(db, listener, [first], intent) ?? {};
  if (!answer && !choose) return;
  const isMore = answer?.action !== undefined && others.length > 0;
  return {
    answer: isMore ? withNext(listener.basis, answer, others.join('، ')) : answer,
    choose,
    sources: tools[intentsOf(db).intents.get(intent)!.tool]!.sources,
    ...outcome,
    intent,
  };
}
