// "از پس‌انداز ۵ تومن بردار", "۵ تومن از سفر کیش بردار": money is to leave an account or a goal, and neither of them is to be deleted.
import type { Question } from '../../question.ts';
import type { Reading } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { deedOf } from '../../words/verbs.ts';
import { figuresIn, nearest } from './figures.ts';
import { formsSaid, heldBy } from './held.ts';

const elsewhere = /(?<!\p{L})(?:بذار|بزار|بگذار|بریز|بزن|ببر|به|تو|توی|رو|روی)(?!\p{L})/u;

export const takesOut = ({ text, words, amounts, counts }: Reading): boolean =>
  amounts.length + counts.length > 0 &&
  words.some(({ word }) => word === 'از') &&
  !isAskedIn(text) &&
  !elsewhere.test(text) &&
  words.some(({ word }) => {
    const deed = deedOf(word);
    return deed?.verb === 'برداشت' && deed.tense === 'wish' && deed.who === 'you' && !deed.isNot;
  });

const usualSum = 50_000_000;

export function takenOut(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const [figure] = takesOut(reading) ? figuresIn(reading, { from: 0, to: reading.words.length }) : [];
  if (!figure) return;
  const sum = money.ofRials(nearest(figure, usualSum));
  const said = reading.words.flatMap(({ word }) => formsSaid(word));
  const goal = heldBy(basis).find(({ kind, calls }) => kind === 'goal' && calls.every((call) => said.includes(call)));
  const called = heldBy(basis).filter(
    ({ kind, calls }) => kind === 'goal' && calls.some((call) => said.includes(call)),
  );
  const held = goal ?? (called.length === 1 ? called[0] : undefined);
  if (held)
    return {
      text: t(
        `برداشت ${sum} از هدف «${held.name}» را در صفحه‌ی خودش ثبت کن.`,
        `Record the withdrawal of ${sum} on the page of the goal “${held.name}”.`,
        `سجّل سحب ${sum} من هدف «${held.name}» في صفحته.`,
      ),
      links: [{ title: held.name, route: held.route }],
    };
  const account = question.named('account');
  if (!account) return;
  return {
    text: t(
      `${sum} از «${account.name}» به کدام حساب برود؟ اگر خرج شده، بگو برای چه.`,
      `To which account should ${sum} go from “${account.name}”? If it was spent, say what for.`,
      `إلى أي حساب يذهب ${sum} من «${account.name}»؟ وإن صُرف فقل على ماذا.`,
    ),
    isAsking: true,
  };
}
