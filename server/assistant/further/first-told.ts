// "چه روزی بود؟", "از کدوم کارت رفت؟" after the largest payments: asked of the one that the answer named first.
import { givenAt, goingOnWith, isAnswered } from '../talk.ts';
import type { Road } from './roads.ts';

const [asksDay, asksAccount] = [
  /^(?:(?:و|خب)\s)?(?:(?:در|تو|توی)\s)?(?:کدوم|کدام|چه)\s(?:روز|تاریخ)\S*(?:\s(?:بود|بوده|شد|خریدیم|خریدم|دادیم|پرداخت شد\S*|است))?[؟?\s]*$|^(?:(?:و|خب)\s)?کی\s(?:بود|بوده|خریدیم\S*|خریدم\S*|دادیم\S*|پرداخت شد\S*)[؟?\s]*$/u,
  /^(?:(?:و|خب)\s)?(?:از|با)\s(?:کدوم|کدام|چه)\s(?:کارت|حساب)\S*(?:\s\S+){0,2}[؟?\s]*$/u,
];
/** "- شام بیرون: ۲٬۲۱۰٬۰۰۰ تومان، ۹ مهر" */
const line = /^- (.+?): (\p{N}\S* \P{N}+?)[،,] (\p{N}+ .+)$/mu;

export const ofFirstTold: Road = (talk, { text }, last) => {
  const isOfDay = asksDay.test(text);
  if (last.turn.intent !== 'largest' || !(isOfDay || asksAccount.test(text))) return;
  const [, name = '', sum = '', day = ''] = line.exec(givenAt(talk)?.answer?.text ?? '') ?? [];
  if (!name) return;
  const { t } = talk.listener.basis;
  if (isOfDay)
    return goingOnWith(last, 'largest', {
      text: t(`«${name}» ${day} بود: ${sum}.`, `“${name}” was on ${day}: ${sum}.`, `«${name}» كان في ${day}: ${sum}.`),
    });
  const outcome = talk.askedAt([], `${day} «${name}» از کدام حساب پرداخت شد؟`);
  return isAnswered(outcome) ? { ...outcome, said: [name] } : undefined;
};
