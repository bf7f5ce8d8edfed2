// "کلاس زبان شده ماهی یک و هشتصد، خودت هر ماه بنویسش", "تا عید یه هدفون میخوام، ماهی ۷ تومن بذار کنار": payments that repeat, and what
// money is put aside for.
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { isFiller } from '../../lexicon/read.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { isGivenName } from '../../words/people.ts';
import { field, sure } from '../proposing.ts';
import { nameIn } from './called.ts';
import { clausesOf } from './clauses.ts';
import { figuresIn, nearest } from './figures.ts';
import { formsSaid, heldBy } from './held.ts';
import { isOrder } from './orders.ts';
import { dueIn } from './people.ts';
import { quotedIn } from './quoted.ts';
import { savingUpIn } from './saving-up.ts';

const repeats = /هر\s?(?:ماه|هفته|سال|روز)|ماهی(?!\p{L})|ماها?یانه|ماهانه|هفته\s?\u200c?ای|سالی/u;
const byItself = /ثابت|تکرار|خودکار|خودت|اشتراک|اتومات/u;
const usualPayment = 10_000_000;

/** The form of a payment that repeats, filled in. */
export function newRule(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const clauses = clausesOf(reading);
  const quoted = quotedIn(reading);
  const figures = figuresIn(reading, { from: quoted?.to ?? 0, to: reading.words.length });
  const [figure, ...others] = figures;
  if (!figure || others.length > 0 || !repeats.test(reading.text) || !byItself.test(reading.text)) return;
  if (!clauses.some((clause) => isOrder(clause, reading))) return;
  const name = quoted?.said ?? clauses.map((clause) => nameIn(reading, clause)).find(Boolean);
  if (!name) return;
  const usual = /هر روز|روزی/u.test(reading.text) ? usualPayment / 30 : usualPayment;
  const rials = nearest(figure, usual);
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

const usualGoal = 300_000_000;
const dayMs = 86_400_000;
const hundredThousandTomans = 1e6;

/** "لپ‌تاپ" is saved for already; "هستی" is somebody, whoever the laptop is for, and "سفر شیراز" is another trip. */
function isHeld({ basis }: Question, purpose: readonly string[]): boolean {
  const said = purpose.filter((word) => !isGivenName(word) && !isFiller(word)).map(formsSaid);
  return heldBy(basis).some(({ kind, calls }) => {
    const isCalled = (forms: readonly string[]) => forms.some((form) => calls.includes(form));
    const isWhole = calls.every((call) => said.some((forms) => forms.includes(call)));
    return kind === 'goal' && said.length > 0 && (isWhole || said.every(isCalled));
  });
}

/** What is to be bought or done, and how much that needs by then; null for what is saved for already. */
export function goalWanted(question: Question): Answer | undefined | null {
  const { basis, reading } = question;
  const { t, money, language, now } = basis;
  const saving = savingUpIn(reading, now);
  if (!saving) return;
  const { title, purpose, whole, part, days, due } = saving;
  if (isHeld(question, purpose)) return null;
  question.takeAll();
  const each = part && nearest(part, (usualGoal / 300) * days);
  const times = due && days > 0 ? Math.max(1, Math.round((+due - now) / dayMs / days)) : 0;
  const amount = whole ? nearest(whole, usualGoal) : (each ?? 0) * times;
  const paced = each && money.ofRials(each);
  if (!amount)
    return {
      text: t(
        `برای «${title}» هر بار ${paced}. در کل چقدر لازم است، یا تا کی؟`,
        `${paced} each time for “${title}”. How much does it need in all, or by when?`,
        `${paced} كل مرة لـ«${title}». كم يحتاج إجمالًا، أو حتى متى؟`,
      ),
      isAsking: true,
    };
  const monthly =
    each && (days === 30 ? each : Math.round((each * 30) / days / hundredThousandTomans) * hundredThousandTomans);
  return sure(basis, {
    type: 'create_savings_goal',
    summary: title,
    payload: { title, amount, ...(monthly && { monthly }), ...(due && { dateIso: due.toISOString() }) },
    fields: [
      ...field(t('هدف', 'Goal', 'الهدف'), title),
      ...field(days === 7 ? t('هر هفته', 'Each week', 'كل أسبوع') : t('هر ماه', 'Each month', 'كل شهر'), paced),
      ...field(t('تا', 'By', 'حتى'), due && formatJalaliDateLong(due, language)),
    ],
  });
}
