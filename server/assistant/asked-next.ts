// "چندتاش مونده؟" after an instalment: what is clearly heard as one thing more of what was spoken of is asked of that in full.

import { isGood, isMissing } from './as-meant.ts';
import { meantBy, plainlyPut, type Said } from './meant.ts';
import { goneOn, isTold } from './plain/going-on.ts';
import type { Outcome, Talk } from './talk.ts';
import type { Turn } from './turns.ts';

/** Of these the question before says the rest: which loan, whose debt, which month. */
const ofThat = new Set(
  `loan.left loan.left_count loan.paid_count loan.size loan.next loan.end loan.paid loans.all loans.month
  owed.one owed.back owing.one person.account cheque.amount cheque.cashed cheques.covered cheques.given cheques.got
  budget.advice budget.left budget.over goal.left goal.on_time goal.when thing.paid thing.when thing.next asset.paid asset.profit price.change
  earned.last earned.when thing.account saved.sum spent.top spent.rise spent.versus plan.month_end plan.save`.split(
    /\s+/u,
  ),
);
/** These mostly go on well as they were typed; the time or thing is lost where they were taken for a new question. */
const ofTime = new Set(
  'spent.sum spent.list spent.count earned.sum earned.list earned.last earned.when thing.last spent.largest'.split(' '),
);
/** A payment that was just told changes what is left, and not how many there are. */
const afterNews = /^(?:loan\.(?:left_count|end|size|next)|goal\.(?:when|on_time)|spent\.)/;
/** Of one thing, or of one time, which has to be named. */
const ofOne = /^(?:loan|cheque|thing|asset|price|person|spent)\./;
const [clear, certain, likely] = [0.95, 0.8, 0.65];

/** After these it is asked of the same sum or the same thing that is owned, which plain words do not hold. */
const ofSame: Readonly<Record<string, RegExp>> = {
  afford: /^plan\./,
  saved: /^saved\./,
  thing: /^thing\./,
  // "امیر چقدش رو داده" after what was spent
  spent: /^(?:owed|owing|person)\./,
};

const [ofDebts, ofAccounts, ofThings] = [/^(?:loan|owed|owing)\./, /^balance\./, /^(?:thing|spent)\./];

/** "قسط بعدیش کیه" after what Mina owes, "۵ تومن بفرست به خرج خونه" after what lies on an account: they name not all by themselves. */
const lacks = ({ form, marks }: Said, last: Said) =>
  (form.startsWith('loan.') && !marks.what && !marks.who && ofDebts.test(last.form)) ||
  (form === 'thing.next' && !marks.what && !marks.who && ofThings.test(last.form)) ||
  (form === 't.transfer' && marks.to !== undefined && !marks.account && ofAccounts.test(last.form));

const denies = /^(?:نه|نخیر|ببخشید|اشتباه|منظورم|no|sorry|لا|عفوا)(?!\p{L})/iu;

function goneOnWith(turns: readonly Turn[], question: string): Said | undefined {
  const [turn, ...earlier] = turns;
  const last = turn && (goneOnWith(earlier, turn.question) ?? meantBy(turn.question, earlier));
  const said = last && meantBy(question, turns);
  if (!last || !said) return;
  if (said.goesOn && said.form === last.form) {
    // What is asked of another thing is understood no better than the question before.
    if (!isTold(said.form)) return last.share < likely ? undefined : said;
    // "نه ۷ تومن" after "۵ تومن بفرست به خرج خونه", which went on itself.
    return denies.test(question) ? { ...said, marks: { ...last.marks, ...said.marks }, isMended: true } : said;
  }
  if (said.goesOn) return said;
  return lacks(said, last) ? { ...said, ...goneOn(last, said), goesOn: true } : undefined;
}

const isSure = ({ form, share, clarity, goesOn, isAfterNews, marks }: Said, { intent }: Turn) => {
  const isClear = clarity > clear && !/^(?:[td]\.|spent\.(?!top))/.test(form);
  if (!goesOn || share < (isClear ? likely : certain) || clarity < certain) return false;
  if (isTold(form)) return written.test(form);
  const isOfTime = form.startsWith('spent.') && marks.when !== undefined;
  return (
    (ofThat.has(form) || ofTime.has(form)) &&
    (!isAfterNews || afterNews.test(form)) &&
    !ofSame[intent ?? '']?.test(form) &&
    // "بیشترش سر چی رفت؟" after what the car cost asks for kinds of costs.
    !(form === 'spent.top' && (marks.what || marks.who)) &&
    (!ofOne.test(form) || [marks.what, marks.who, marks.account, marks.amount].some(Boolean) || isOfTime)
  );
};

/** "بزن پاس شده" after a cheque, "دو تومن دیگه دادم" after a debt, "کافه ۲ تومن" after a budget. */
const written =
  /^(?:t\.(?:cheque_\w+|lent|borrowed|paid_back|got_back|bought|sold|put_aside|transfer|instalment|expense)|d\.(?:budget|goal|remind))$/;

/** Which record is prepared; undefined where none is. */
function recordOf({ answer }: Outcome): string | undefined {
  const { action, links = [] } = answer ?? {};
  if (action) return `${action.type} ${String(action.payload.kind ?? '')}`;
  return links.find(({ route }) => /[?&](?:new|ask|pay)=/.test(route))?.route.replace(/&.*/, '');
}

/** It says all by itself that it is answered about. */
const isWhole = ({ marks: { what, who, when } }: Said, question: string): boolean =>
  [what, who, when].every((one) => one === undefined || question.includes(one));

export function askedNext(
  { turns, listener }: Pick<Talk, 'turns' | 'listener'>,
  question: string,
  typed: () => Outcome,
  inPlainWords: (question: string) => Outcome,
): Outcome | undefined {
  const [last] = turns;
  const said = goneOnWith(turns, question);
  if (!last || !said || !isSure(said, last)) return;
  const { language, names } = listener.hearing;
  const plain = plainlyPut(said, language, names);
  const outcome = plain === undefined ? undefined : inPlainWords(plain);
  if (!outcome || !isGood(outcome, question)) return;
  const whole = { ...outcome, plain: plain!, said: [...last.before, last.question] };
  if (ofTime.has(said.form) && (isWhole(said, question) || typed().said)) return;
  if (!isTold(said.form)) return isMissing(outcome) ? undefined : whole;
  const record = recordOf(outcome);
  const own = typed();
  // "سه‌شنبه" corrects what was told, whatever else it sounds like.
  const isFurther = [said.marks.what, said.marks.amount].every((one) => one && question.includes(one));
  // "نه انعام صد تومن بود" names the same once more.
  if (record && record === recordOf(own) && denies.test(question) && own.answer?.action && !own.replaces)
    return { ...own, replaces: last.id };
  // "نه ۳ بود" after what is owed to somebody tells of no income.
  if (denies.test(question) && own.said && recordOf(own)?.includes('?new=')) return;
  if (record === undefined || record === recordOf(own) || (own.replaces && !said.isMended && !isFurther)) return;
  return { ...whole, ...(said.isMended && { replaces: last.id }) };
}
