// "نه امیر، نرگس", "ببخشید نرگس نه امیر": one name takes the place of another in what was just told.
import type { Reading } from '../reading.ts';
import type { Outcome, Spoken, Talk } from '../talk.ts';
import type { Turn } from '../turns.ts';
import { isAskedIn } from '../words/asking.ts';
import { isForm } from './told.ts';

const denial = '(?:(?:نه|نخیر|ببخشید|اشتباه|شد)[،,]?\\s+)*';
const forms = [
  new RegExp(`^${denial}(?<right>[^،,]+?)[،,]?\\s(?:بود\\s)?نه\\s(?<wrong>[^،,]+?)(?:\\sبود)?\\s*[.!]?$`, 'u'),
  new RegExp(`^${denial}نه\\s(?<wrong>[^،,]+?)[،,]\\s*(?:بلکه\\s)?(?<right>[^،,]+?)(?:\\sبود)?\\s*[.!]?$`, 'u'),
];
const word = (text: string) => new RegExp(`(?<!\\p{L})${text.replace(/[^\p{L}\p{N}\s]/gu, '.')}(?!\\p{L})`, 'u');
const link = /^(?:برا|برای|واسه|از|به|با)\s/u;

/** "برا مهدی بود نه امیر" after "کادو برا امیر": the small word is there already. */
function replaced(said: string, wrong: string, right: string): string {
  const [small = ''] = link.exec(right) ?? [];
  const whole = `${small}${wrong}`;
  return said.replace(word(small && word(whole).test(said) ? whole : wrong), right);
}

const wordsOf = (text: string) =>
  forms.flatMap((form) => {
    const { right = '', wrong = '' } = form.exec(text)?.groups ?? {};
    return wrong && right !== wrong ? [{ right, wrong }] : [];
  });

/** What was said before has the right name by now, and "نه امیر" would only bring the wrong one back. */
export function withoutWrong(turn: Turn): Turn {
  const { question, before } = turn;
  const isMended = wordsOf(question).some(
    ({ right, wrong }) =>
      before.some((said) => word(right).test(said)) && !before.some((said) => word(wrong).test(said)),
  );
  return isMended ? { ...turn, question: before.at(-1)!, before: before.slice(0, -1) } : turn;
}

export function instead(talk: Talk, { text, amounts, times }: Reading, { turn }: Spoken): Outcome | undefined {
  if (amounts.length + times.length > 0 || isAskedIn(text)) return;
  const told = [...turn.before, turn.question];
  for (const { right, wrong } of wordsOf(text)) {
    const at = told.findLastIndex((said) => word(wrong).test(said));
    if (at < 0) continue;
    const said = told.with(at, replaced(told[at]!, wrong, right));
    // "۲۵ تومن بود" was put right since, and holds.
    const [question = '', last, ...before] = said.toReversed();
    const earlier = last === undefined ? [] : [{ ...turn, question: last, before: before.toReversed() }];
    const outcome = talk.askedAt(earlier, question);
    if (isForm(outcome)) return { ...outcome, said, replaces: turn.id };
  }
}
