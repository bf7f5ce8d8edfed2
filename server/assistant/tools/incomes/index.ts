// "حقوقم اومد؟", "نرگس امسال چقدر درآورده", "سود پاسارگاد ماهی چقده": what came in, by whose work and from what.
import type { Question } from '../../question.ts';
import { type Answer, tool } from '../../tool.ts';
import { earnedIn, monthlyOf, sideBySide, thenAndNow } from './earned.ts';
import { frameOf } from './frame.ts';
import { aboutWages } from './wages.ts';

function aboutIncome(question: Question): Answer | undefined {
  const frame = frameOf(question);
  // What the whole household earns is told with its reports.
  const isOfAll = frame?.of !== 'wage' && frame?.of !== 'interest' && frame?.earners.length === 0;
  if (!frame || (isOfAll && frame.without.length === 0)) return;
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
