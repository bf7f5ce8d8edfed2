// A loan or what is paid off month by month, by its name or as that of somebody.
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { Question } from '../../question.ts';
import { asksWhetherDone } from '../../whether.ts';
import type { SpokenTime } from '../../words/times.ts';
import type { Saying } from './asked.ts';
import { loanOf, type Said } from './loan-facts.ts';
import { type Found, namedHere, saidWith } from './thing.ts';

const installment = /^(?:قسط|اقساط|install|instal|الدفعه|قسطی)/;

export const howSaid = ({
  reading: { words, text, heard, amounts, counts },
  args,
}: Pick<Question, 'reading' | 'args'>): Said => ({
  isMore: args.isSame === true,
  isMonthly: heard.some(({ marks }) => marks.includes('aMonth')),
  isInstallment: words.some(({ word }) => installment.test(word)),
  isAsked: asksWhetherDone(text, words, amounts.length + counts.length > 0),
  isUntil: /تا\s?(?:چه|کی)(?:\s|$)/.test(text),
});

/** By its name, or as that of somebody: "قسط مینا". */
export function findLoan(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { now } = basis;
  const [plan, person] = [namedHere(question, 'plan'), namedHere(question, 'person')];
  // "آخرین قسط" asks for the end, and "بدهی به بانک" is the loan.
  const called = saidWith(sayings, 'loans').filter(({ marks }) => !marks.has('ends'));
  const word = [...called, ...(called.length > 0 ? saidWith(sayings, 'owing', 'bankDebt') : [])];
  // "How much do we owe on the car?"
  const isOwed = plan.pieces.length > 0 && person.pieces.length === 0 && saidWith(sayings, 'owing').length > 0;
  if (word.length === 0 && !plan.isSure && !isOwed) return;
  const all = basis.recordsOf('aghsat', Aghsat);
  const named = all.filter(({ id }) => plan.ids.has(id));
  // "قسط رو دادیم؟" asks for each.
  const isOfAll =
    question.reading.pieces.length === 0 && saidWith(sayings, 'paid').length > 0 && howSaid(question).isAsked;
  const meant =
    named.length > 0
      ? named
      : isOfAll
        ? all.filter((one) => !isReceivable(one) && !isSettled(one))
        : all.filter(({ contractId }) => person.ids.has(contractId ?? ''));
  if (meant.length === 0 || (meant.length > 1 && !plan.isClear && !isOfAll)) return;
  // "قسط این ماه رو دادیم؟"
  const isThisMonth = ({ period: { kind, from, to } }: SpokenTime) => kind === 'month' && +from <= now && +to > now;
  const present =
    saidWith(sayings, 'paid', 'not', 'came', 'gaveBack').length > 0 ? question.reading.times.filter(isThisMonth) : [];
  // "وام ماشین امسال تموم میشه؟", "ماه دیگه آخریشه؟"
  const isOfEnd =
    saidWith(sayings, 'ends', 'last').length > 0 &&
    saidWith(sayings, 'when', 'sum', 'paid', 'left', 'came', 'gaveBack').length === 0;
  const [time, ...times] = isOfEnd ? question.reading.times : [];
  const by = time && times.length === 0 ? (time.period.ahead ?? time.period) : undefined;
  const isAhead = by !== undefined && +by.to > now && !present.includes(time!);
  return {
    things: meant.map((one) => loanOf(basis, one, { ...howSaid(question), by: isAhead ? by : undefined })),
    source: 'list_installments',
    said: [
      ...(isAhead ? [time!] : []),
      ...present,
      ...word.flatMap(({ said }) => said),
      ...plan.pieces,
      ...person.pieces,
    ],
  };
}
