// What people want done with their records, and what they tell of money between people, whatever else they say around it.
import type { Question } from '../../question.ts';
import { type Answer, tool } from '../../tool.ts';
import { preparing } from '../proposing.ts';
import { changeOf, filedAnew } from './changes.ts';

const asking: readonly string[] = 'sum count when whenIs which where who why how total mean trend if can'.split(' ');

const deeds: readonly ((question: Question) => Answer | undefined)[] = [filedAnew, changeOf];

function carryOut(question: Question): Answer | undefined {
  const { reading } = question;
  const isAsked =
    /[؟?]/.test(reading.text) || reading.heard.some(({ marks }) => marks.some((mark) => asking.includes(mark)));
  if (isAsked) return;
  for (const deed of deeds) {
    const answer = deed(question);
    if (!answer) continue;
    question.takeAll();
    return answer;
  }
}

export const deedTools = { carry_out: tool(preparing, ['find_transactions'], carryOut, { drafts: true }) };
