// "پول فتحی رو دادیم؟ وگرنه شنبه یادم بنداز": first comes what was asked, and the reminder only where the answer is no.
import type { Outcome, Talk } from './talk.ts';
import type { Answer } from './tool.ts';
import { readFor } from './understand.ts';

const parts = /^(.+?[؟?])\s*(?:وگرنه|اگه نه|اگر نه|if not|وإلا)[،,]?\s+(.+)$/isu;
const isNo = /^(?:نه|No|لا)(?!\p{L})|هنوز|ن(?:گذاشت|داد|ریخت|پرداخت)ی|\bnot\b|\bnothing\b|(?:^|\s)لم\s/iu;

/** A reminder that leaves open of what is one of what was asked. */
function ofQuestion({ action }: Answer, title: string): Answer['action'] {
  return action && { ...action, summary: title, payload: { ...action.payload, title, headline: title } };
}

export function otherwise(talk: Talk, text: string, answered: (part: string) => Outcome): Outcome | undefined {
  const [, question = '', order = ''] = parts.exec(text) ?? [];
  const { basis } = talk.listener;
  if (!readFor(talk.listener, order).heard.some(({ marks }) => marks.includes('remind'))) return;
  const told = answered(question);
  const { answer } = told;
  if (!answer || told.choose || answer.action || answer.isAsking) return;
  if (!isNo.test(answer.text)) return told;
  const own = answered(order).answer;
  const open = own?.action ? own : answered(`${order} ${basis.t('این کار', 'to do it', 'هذه المهمة')}`).answer;
  const action = own?.action ?? (open && ofQuestion(open, question));
  return action ? { ...told, answer: { ...answer, text: [answer.text, open!.text].join('\n\n'), action } } : told;
}
