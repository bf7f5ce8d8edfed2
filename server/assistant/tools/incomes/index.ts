// "حقوقم اومد؟", "نرگس امسال چقدر درآورده", "سود پاسارگاد ماهی چقده": what came in, by whose work and from what.
import type { Question } from '../../question.ts';
import { type Answer, tool } from '../../tool.ts';
import { isRelative } from '../../words/people.ts';
import { isSinceEvent } from '../movements/since-event.ts';
import { isIncomeApart } from '../movements/unearned.ts';
import { earnedIn, monthlyOf, sideBySide, thenAndNow } from './earned.ts';
import { frameOf } from './frame.ts';
import { intoWhichAccount } from './into-account.ts';
import { aboutWages, asksIfCame } from './wages.ts';
import { isWage, whoseIn } from './whose.ts';

/** "حقوق بابا چقدر است؟": the wages of the household are not his. */
function ofStranger(question: Question): Answer | undefined {
  const { words, unknown, times, text } = question.reading;
  const at = words.findIndex(isWage);
  const next = words[at + 1];
  const isOfTime = times.some(({ from, to }) => at + 1 >= from && at + 1 < to);
  if (at < 0 || !next || isOfTime) return;
  // Who says "حقوق بازنشستگیم" has no other one.
  const isApart = isIncomeApart(next) && !next.word.endsWith('م');
  if (!isApart && !isRelative(next.word) && !unknown.includes(next)) return;
  if (whoseIn(question).words.has(next)) return;
  question.takeAll();
  const { t } = question.basis;
  const name = text.slice(words[at]!.from, next.to);
  return { text: t(`«${name}» ثبت نشده است.`, `“${name}” is not recorded.`, `«${name}» غير مسجّل.`) };
}

/** "با یه حقوق میشه زندگی کرد" asks whether it is enough. */
const ofLiving = /(?<!\p{L})(?:زندگی|کفاف)/u;

function aboutIncome(question: Question): Answer | undefined {
  const isAsked = question.reading.heard.some(({ marks }) => marks.includes('sum') || marks.includes('when'));
  const stranger = isAsked || asksIfCame(question) ? ofStranger(question) : undefined;
  if (stranger) return stranger;
  // "از وقتی حقوق اومده چقد رفته" asks for what was spent.
  if (isSinceEvent(question)) return;
  const place = intoWhichAccount(question);
  if (place) {
    question.takeAll();
    return place;
  }
  const frame = frameOf(question);
  // What the whole household earns is told with its reports.
  const isOfAll = frame?.of !== 'wage' && frame?.of !== 'interest' && frame?.earners.length === 0;
  if (!frame || (isOfAll && frame.without.length === 0) || ofLiving.test(question.reading.text)) return;
  const roads = frame.of === 'wage' ? [aboutWages] : [sideBySide, thenAndNow, monthlyOf, earnedIn];
  for (const road of roads) {
    const answer = road(question, frame);
    if (!answer) continue;
    question.takeAll();
    return answer;
  }
}

export const incomeTools = {
  tell_of_income: tool(['درآمدها', 'your income', 'الدخل'], ['get_month_report'], aboutIncome),
};
