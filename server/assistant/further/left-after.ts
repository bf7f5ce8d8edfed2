// "پس از پرداخت اجاره چقدر باقی می‌ماند؟" after a purchase or after what lies on an account: what is left there when that is paid, too.
import { addMonths, formatJalaliDateShort, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { givenAt, goingOnWith, isAnswered } from '../talk.ts';
import { readFor } from '../understand.ts';
import type { Road } from './roads.ts';
import { firstSum, nameTold, sumsIn } from './told.ts';

const paying = '(?:(?:از\\s)?(?:پرداخت|دادن|پول|کسر|کم کردن)\\s)?';
const asked = new RegExp(
  `^(?:(?:و|خب|حالا)\\s)?(?:بعدِ?|پس)\\s(?:از\\s)?${paying}(.+?)\\s(?:چق|چند|چه|چیزی).*(?:مون|مان|باقی)\\S*`,
  'u',
);
const ofDue = /^(?:dues|ledger|thing|next_installment)$/;
const wages = /حقوق|راتب|درآمد/u;

const andThen = /^(?:و\s)?(?:بعد|پس)\sاز\s(\S+(?:\s\S+)?)[؟?\s]*$/u;
const afterThat = /(?:بعد|پس)\s(?:از\s)?(?:پرداخت\s|دادن\s)?(?:قسط|اقساط|اجاره|کرایه|قبض|شارژ)\S*/u;

/** "و پس از اجاره؟" after what the instalments leave of the wages: both are taken off. */
export const leftAfterBoth: Road = (talk, { text }, last) => {
  const thing = andThen.exec(text)?.[1];
  // The latest sentence that already speaks of what is left after an instalment, rent or bill is
  // the one to widen, and it must name the wages as well.
  const question = [...last.turn.before, last.turn.question].findLast((said) => afterThat.test(said));
  if (!thing || !question || !wages.test(question)) return;
  // "بعد از قسط" becomes "بعد از قسط و اجاره", and the widened sentence is asked with no earlier
  // turns. The replacement is a function, so nothing in the typed name is read as a pattern of the
  // replacement string.
  const outcome = talk.askedAt(
    [],
    question.replace(afterThat, (both) => `${both} و ${thing}`),
  );
  return isAnswered(outcome) ? { ...outcome, said: [] } : undefined;
};

/**
 * Two figures are brought together: what the last answer left, and what the named thing costs. The
 * cost and its day come from a second question put to the talk itself, so the thing needs no
 * lookup here.
 */
export const leftAfter: Road = (talk, { text }, last) => {
  const { intent } = last.turn;
  const thing = intent === 'afford' || intent === 'balances' ? asked.exec(text)?.[1] : undefined;
  // Wages come in and are no cost to take off.
  if (!thing || wages.test(thing)) return;
  const told = givenAt(talk);
  const due = talk.askedAt([], `${thing} رو کی باید بدیم؟`);
  const cost = ofDue.test(due.intent ?? '') ? firstSum(talk, due) : undefined;
  // On accounts the first sum told is what lies there; after a purchase it is the last sum of the
  // answer that counts.
  const before = intent === 'balances' ? firstSum(talk, told) : sumsIn(talk, told).at(-1);
  // The day is read back out of the answer's own text, so this road depends on that answer naming
  // its day in words the reader knows.
  const [time] = readFor(talk.listener, due.answer?.text ?? '').times;
  if (!cost || !before || !time) return;
  const { t, money, now, language } = talk.listener.basis;
  const date = (time.period.ahead ?? time.period).from;
  const account = intent === 'balances' ? nameTold(talk) : undefined;
  // What is due this month is counted in what is left at its end.
  const isCounted = !account && +date < +jalaliMonthStart(addMonths(yearMonthOf(now), 1));
  // With 10 left and a cost of 4, a thing due before next month starts leaves 10, as the 4 is
  // already off, and one due later leaves 6. For a named account the cost is taken off whatever
  // the day.
  const left = before - (isCounted ? 0 : cost);
  const [sum, rest, day] = [
    money.ofRials(cost),
    money.ofRials(Math.abs(left)),
    formatJalaliDateShort(date, now, language),
  ];
  // Without an account these are empty, and the sentences below read on without a gap.
  const [where, there, hunak] = account ? [`در «${account}» `, ` in “${account}”`, ` في «${account}»`] : ['', '', ''];
  const answer =
    left < 0
      ? t(
          `بعد از ${thing} (${sum}، ${day}) ${where}${rest} کم می‌آید.`,
          `After ${thing} (${sum}, ${day}) ${rest} is missing${there}.`,
          `بعد ${thing} (${sum}، ${day}) ينقص ${rest}${hunak}.`,
        )
      : t(
          `بعد از ${thing} (${sum}، ${day}) ${where}${rest} می‌ماند.`,
          `After ${thing} (${sum}, ${day}) ${rest} is left${there}.`,
          `بعد ${thing} (${sum}، ${day}) يبقى ${rest}${hunak}.`,
        );
  const more = account
    ? t(
        ' درآمدی که تا آن روز می‌رسد حساب نشده است.',
        ' What comes in until then is not counted.',
        ' ولم يُحسب ما يصل حتى ذلك اليوم.',
      )
    : '';
  return goingOnWith(last, 'runs_short', { text: answer + more });
};

const ifPaid =
  /^(?:(?:و|خب|حالا)\s)?(?:اگه\s|اگر\s)?(?:(?:این|اون|آن|همین|همون)(?:و|\s(?:رو|را))\s)?(?:بد(?:یم|م)ش?|بپرداز(?:م|یم)|پرداختش? کن(?:م|یم))\s.*(?:چق?د|چند|چه)\S*.*(?:مون|مان|باقی)/u;

/** "اونو بدیم چقد میمونه" after which debt comes first. */
export const leftIfPaid: Road = (talk, { text, pieces, times, amounts }, last) => {
  // The sentence may name no thing, time or sum of its own, or it would not be the told debt that
  // "اونو" points to.
  const isAsked = ifPaid.test(text) && pieces.length + times.length + amounts.length === 0;
  const isOfDue = ofDue.test(last.turn.intent ?? '') || last.turn.intent === 'debts';
  const cost = isAsked && isOfDue ? firstSum(talk, givenAt(talk)) : undefined;
  if (!cost) return;
  // The cost is held in rials and the question is put in تومان, so it is divided first: with
  // homeRials at 10, a cost of 50,000,000 is asked as 5,000,000. What is then told is the answer
  // to a purchase of that size.
  const outcome = talk.askedAt([], `میتونیم ${Math.round(cost / talk.listener.hearing.homeRials)} تومان خرج کنیم؟`);
  return outcome.intent === 'afford' ? { ...outcome, said: [...last.turn.before, last.turn.question] } : undefined;
};
