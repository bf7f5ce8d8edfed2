import type { Marks, Meant } from './ways.ts';

/** The form of a sentence that asks the very same of something else: "و پارسال؟". */
export const sameAgain = 'same';

export const isTold = (form: string) => /^[td]\./.test(form);

/** What is asked alike of each kind of thing: how much it is, when it is due, whether it was paid. */
const alike: readonly Readonly<Record<string, string>>[] = [
  {
    cheque: 'cheque.amount',
    loan: 'loan.size',
    owed: 'owed.one',
    owing: 'owing.one',
    thing: 'thing.last',
    earned: 'earned.last',
  },
  {
    cheque: 'cheque.when',
    loan: 'loan.next',
    owed: 'owed.when',
    owing: 'owing.when',
    thing: 'thing.next',
    earned: 'earned.when',
  },
  {
    cheque: 'cheque.cashed',
    loan: 'loan.paid',
    owed: 'owed.paid',
    owing: 'owing.paid',
    thing: 'thing.paid',
    earned: 'earned.came',
  },
  {
    cheque: 'cheque.covered',
    loan: 'due.covered',
    owing: 'due.covered',
    thing: 'due.covered',
    earned: 'plan.month_end',
  },
  { loan: 'loan.left', budget: 'budget.left', goal: 'goal.left', owed: 'owed.one', owing: 'owing.one' },
];
const kindOf = (form: string) => form.split('.')[0]!;
const named = { cheque: /چک|شيك|شیک|cheque|check/iu, loan: /قسط|وام|اقساط|قرض|loan|install/iu } as const;

/** "مبلغ آن؟" after a salary sounds like that of a cheque, and asks for the salary. */
function ofItsKind(last: Meant, { form, marks, text }: Meant): string {
  const kind = kindOf(form);
  if ((kind !== 'cheque' && kind !== 'loan') || marks.what || marks.who || named[kind].test(text)) return form;
  return alike.find((forms) => forms[kind] === form)?.[kindOf(last.form)] ?? form;
}

const isNow = /(?<!\p{L})(?:الان|حالا|امروز)(?!\p{L})/u;
const also = /(?<!\p{L})(?:هم|جدا|جداگانه)(?!\p{L})/u;

/** What the sentence before spoke of is still spoken of, where nothing else takes its place. */
export function goneOn(last: Meant | undefined, heard: Meant): Meant {
  if (!last) return heard;
  const next = { ...heard, form: ofItsKind(last, heard) };
  // "نه ببخشید ۲۶۰ بود" after "۲۴۰ بستنی": the same is told anew.
  const isMended =
    next.form === 'd.edit' && isTold(last.form) && !/^(?:t\.nothing|d\.(?:edit|delete))$/.test(last.form);
  if (isMended) return { ...next, form: last.form, marks: { ...last.marks, ...next.marks }, isMended };
  // "این ۷۴۰ چی بود" and then "آها عینک هستی بود": its sum tells which one it is.
  if (last.form === 'spent.find' && /^d\.(?:edit|delete)$/.test(next.form) && last.marks.amount) {
    const { amount: what, when } = last.marks;
    return { ...next, marks: { what, ...(when && { when }), ...(next.marks.what && { what2: next.marks.what }) } };
  }
  // "پولش هست؟" after the cheques until Bahman is about these.
  if (next.form === 'due.covered' && last.form.startsWith('cheques.')) return { ...next, form: 'cheques.covered' };
  // "چقدر براش مونده" after a goal: nobody owes that.
  const isOfGoal = last.form.startsWith('goal.') && !next.marks.who && !next.marks.what;
  if (isOfGoal && /^(?:ow(?:ed|ing)\.one|loan\.left)$/.test(next.form))
    return { ...next, form: 'goal.left', marks: last.marks };
  // "پولش هست؟" after a carpet for 25 millions, or after what a coin costs
  if (next.form === 'due.covered' && /^(?:plan\.afford|price\.now)$/.test(last.form))
    return { ...next, form: 'plan.afford', marks: { ...last.marks, ...next.marks } };
  const form = next.form === sameAgain ? last.form : next.form;
  // "سفر شمال چقدر شد؟" and then "اصفهان ارزون‌تر نبود؟"
  if (form === 'spent.versus' && next.form === form && !next.marks.what2 && !next.marks.who2) {
    const { what, who, when } = last.marks;
    const { marks } = next;
    const other: Marks = marks.what && what !== marks.what ? { what2: what } : marks.who && who ? { who2: who } : {};
    return { ...next, marks: { ...(when && { when }), ...other, ...marks } };
  }
  const { amount, each, count, when, due, ...things } = last.marks;
  // "دوتاش رو بخرم چی"
  const isOfPrice = form === 'plan.afford' && form === last.form && !next.marks.amount && !next.marks.what;
  // "باشه، هدفش کن" takes the sum and the day along.
  const isWhole = next.form === sameAgain || isOfPrice || /^d\.(?!edit|delete)/.test(form);
  // "دو روز قبلش بگو" after a cheque that is due on some day.
  if (form === 'd.remind' && due && next.marks.due) return { ...next, marks: { ...things, when: due, ...next.marks } };
  // "شهریور چقدر خوراک خریدیم؟ سقفش رو بکن ۵": the month was only asked about.
  const isOnlyAsked = !isTold(last.form) && /^d\.(?!remind)/.test(form);
  const { when: asked, per, ...timeless } = last.marks;
  const whole: Marks = isOnlyAsked ? timeless : last.marks;
  // "نوار قلب هم ۳۰۰ شد" was the same day, and so is "پس بزن ۸۹۰" after "پیتزای دیشب رو زدم؟".
  const isSameDay = !isNow.test(next.text) && (!next.marks.what || (isTold(last.form) && also.test(next.text)));
  const kept: Marks = isWhole ? whole : { ...things, ...(when && (!isTold(form) || isSameDay) && { when }) };
  return { ...next, form, marks: { ...kept, ...next.marks } };
}
