// "کلاس زبان شده ماهی یک و هشتصد، خودت هر ماه بنویسش", "تا عید یه هدفون میخوام، ماهی ۷ تومن بذار کنار": payments that repeat, and what
// money is put aside for.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { field, sure } from '../proposing.ts';
import { nameIn } from './called.ts';
import { type Clause, clausesOf } from './clauses.ts';
import { figuresIn, nearest } from './figures.ts';
import { isOrder } from './orders.ts';
import { dueIn } from './people.ts';

const repeats = /هر\s?(?:ماه|هفته|سال|روز)|ماهی(?!\p{L})|ماها?یانه|ماهانه|هفته\s?\u200c?ای|سالی/u;
const byItself = /ثابت|تکرار|خودکار|خودت|اشتراک|اتومات/u;
const usualPayment = 10_000_000;

/** The form of a payment that repeats, filled in. */
export function newRule(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const clauses = clausesOf(reading);
  const figures = figuresIn(reading, { from: 0, to: reading.words.length });
  const [figure, ...others] = figures;
  if (!figure || others.length > 0 || !repeats.test(reading.text) || !byItself.test(reading.text)) return;
  if (!clauses.some((clause) => isOrder(clause, reading))) return;
  const name = clauses.map((clause) => nameIn(reading, clause)).find(Boolean);
  if (!name) return;
  const rials = nearest(figure, usualPayment);
  const next = dueIn(question, { ...reading, counts: [] });
  const query = new URLSearchParams({
    suggestTitle: name,
    suggestAmount: String(rials),
    ...(next && { suggestNext: next.toISOString() }),
  });
  const sum = money.ofRials(rials);
  return {
    text: t(
      `«${name}»، هر بار ${sum}. فرمش را پر کرده‌ام؛ باز کن و ثبتش کن.`,
      `“${name}”, ${sum} each time. I filled in the form: open it and save.`,
      `«${name}»، ${sum} كل مرة. ملأت النموذج: افتحه واحفظه.`,
    ),
    links: [
      {
        title: t('پرداخت تکراری تازه', 'New recurring payment', 'دفعة متكررة جديدة'),
        route: `/app/recurring?${query}`,
      },
    ],
  };
}

const aside = /کنار|جمع(?:\s?\u200c?\p{L}+)? کن|پس\s?\u200c?انداز|هدف/u;
const aMonth = /^(?:ماهی|ماهیانه|ماهانه)$/;
const usualGoal = 300_000_000;
const monthMs = 30 * 86_400_000;

/** What is to be bought or done, and how much that needs by then. */
export function newGoal(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money, language, now } = basis;
  const figures = figuresIn(reading, { from: 0, to: reading.words.length });
  const [figure, ...others] = figures;
  if (!figure || others.length > 0 || !aside.test(reading.text)) return;
  const clauses = clausesOf(reading);
  if (!clauses.some(({ deed }) => deed?.tense === 'wish' && !deed.isNot)) return;
  const due = dueIn(question, { ...reading, counts: [] });
  const isMonthly = aMonth.test(reading.words[figure.from - 1]?.word ?? '');
  // "می‌خواهم تا نوروز یک ربع سکه بخرم"
  const isBought = ({ deed }: Clause) =>
    deed?.tense === 'wish' && deed.who === 'me' && !/^(?:گذاشت|کرد)$/.test(deed.verb);
  const name = clauses
    .toSorted((a, b) => Number(isBought(b)) - Number(isBought(a)))
    .map((clause) => nameIn(reading, clause))
    .find(Boolean);
  if (!name || (isMonthly && !due)) return;
  const part = nearest(figure, isMonthly ? usualGoal / 10 : usualGoal);
  const amount = isMonthly && due ? part * Math.max(1, Math.round((+due - now) / monthMs)) : part;
  return sure(basis, {
    type: 'create_savings_goal',
    summary: name,
    payload: { title: name, amount, ...(due && { dateIso: due.toISOString() }) },
    fields: [
      ...field(t('هدف', 'Goal', 'الهدف'), name),
      ...field(t('هر ماه', 'Each month', 'كل شهر'), isMonthly ? money.ofRials(part) : undefined),
      ...field(t('تا', 'By', 'حتى'), due && formatJalaliDateLong(due, language)),
    ],
  });
}
