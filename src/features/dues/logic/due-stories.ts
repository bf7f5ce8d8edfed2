// One due as a story: how long it has, what it comes to, and the way to it.
import { dayNumber } from '#core/model/day-number.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { CalendarEventKind } from '#core/model/enums.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { MoneyWriter } from '#core/model/money-writer.ts';
import type { HomeStory, StoryQuestion } from '#core/model/story.ts';
import { dueKinds, dueName } from './kinds.ts';

/**
 * The date is part of the key because the same kind and id can fall due again: two dates of one
 * recurring payment get two keys. The story's id, ref and action are all built from it.
 */
export const dueKey = ({ kind, id, date }: DueEntry): string => `${kind}:${id}:${dayNumber(date)}`;

/**
 * The Record type demands an entry for every kind, here and in scopes, so a new kind does not
 * compile until both have one.
 */
const ways: Readonly<Record<CalendarEventKind, TextTriple>> = {
  aghsat: ['برو به قسط', 'Go to installment', 'اذهب إلى القسط'],
  chek: ['برو به چک', 'Go to cheque', 'اذهب إلى الشيك'],
  buildingCharge: ['برو به شارژ ساختمان', 'Go to building charge', 'اذهب إلى رسوم المبنى'],
  hadaf: ['برو به هدف', 'Go to goal', 'اذهب إلى الهدف'],
  recurring: ['برو به پرداخت تکراری', 'Go to recurring payment', 'اذهب إلى الدفعة المتكررة'],
  reminder: ['برو به یادآور', 'Go to reminder', 'اذهب إلى التذكير'],
};

/**
 * Not simply the kind again: buildingCharge maps to 'building' and reminder to 'calendar'. The
 * value becomes the topic of the question, while the story's own topic uses the kind itself.
 */
const scopes: Readonly<Record<CalendarEventKind, string>> = {
  aghsat: 'aghsat',
  chek: 'chek',
  buildingCharge: 'building',
  hadaf: 'hadaf',
  recurring: 'recurring',
  reminder: 'calendar',
};

/**
 * The English texts are fragments without a subject, as questionText sets them after the name. For
 * -3 the result is "is overdue", for 0 "is due today", for 1 "is due in 1 day".
 */
function statusText(t: Texts, daysLeft: number): string {
  if (daysLeft < 0) return t('سررسیدش گذشته', 'is overdue', 'متأخر عن موعده');
  if (daysLeft === 0) return t('امروز سررسیده', 'is due today', 'يستحق اليوم');
  return t(
    `${daysLeft} روز دیگه سررسیده`,
    daysLeft === 1 ? 'is due in 1 day' : `is due in ${daysLeft} days`,
    `يستحق بعد ${daysLeft} أيام`,
  );
}

function questionText(t: Texts, kind: CalendarEventKind, name: string, daysLeft: number): string {
  const status = statusText(t, daysLeft);
  switch (kind) {
    case 'aghsat':
      return t(
        `قسط «${name}» ${status}؛ از پس اقساطم برمیام؟`,
        `Installment “${name}” ${status}; can I keep up with my installments?`,
        `القسط «${name}» ${status}؛ هل أستطيع سداد أقساطي؟`,
      );
    case 'chek':
      return t(
        `چک «${name}» ${status}؛ برای چک‌های آینده پول کافی دارم؟`,
        `Cheque “${name}” ${status}; do I have enough money for upcoming cheques?`,
        `الشيك «${name}» ${status}؛ هل لدي مال كافٍ للشيكات القادمة؟`,
      );
    case 'hadaf':
      return t(
        `با این روند کی به هدفم می‌رسم؟ هدف «${name}»`,
        `At this pace, when will I reach my goal “${name}”?`,
        `بهذا المعدل، متى سأصل إلى هدفي «${name}»؟`,
      );
    // Takes building charges, recurring payments and reminders. Like instalments and cheques they
    // state how long is left; only the question about a goal leaves the status out.
    default:
      return t(
        `«${name}» ${status}؛ برای پرداخت‌های آینده پول کافی دارم؟`,
        `“${name}” ${status}; do I have enough money for upcoming payments?`,
        `«${name}» ${status}؛ هل لدي مال كافٍ للمدفوعات القادمة؟`,
      );
  }
}

interface Telling {
  readonly t: Texts;
  readonly money: MoneyWriter;
  readonly daysLeft: number;
}

type Weight = Pick<HomeStory, 'tone' | 'priority' | 'important'>;

function weightOf({ flow, kind }: DueEntry, daysLeft: number): Weight {
  const isLate = daysLeft < 0;
  // A salary is good to come, and no unpaid debt before somebody confirms it; a cheque that was not cashed is a worry.
  const isSalary = flow === 'in' && kind === 'recurring';
  // Must come before the general rules below, which would give every late due the danger tone and
  // priority 90.
  if (isSalary && isLate) return { tone: 'neutral', priority: 40, important: false };
  // The order of the tests matters: late comes first, then salaries and dues more than 2 days off
  // are neutral. What remains is a warning, so a payment due in 0, 1 or 2 days warns and one in 3
  // days does not.
  const tone = isLate ? 'danger' : isSalary || daysLeft > 2 ? 'neutral' : 'warning';
  // The nearer the day, the higher the priority: 80 today, 75 in 5 days, and no lower than 40 from
  // 40 days on. Late dues get 90 and so stand above all of these, however late they are.
  return { tone, priority: isLate ? 90 : Math.max(40, 80 - daysLeft), important: daysLeft <= 0 };
}

/**
 * The caller supplies daysLeft, which must belong to this very due: the tone, the priority and the
 * question all follow from it, and nothing here checks it against the date.
 */
export function dueStory(due: DueEntry, { t, money, daysLeft }: Telling): HomeStory {
  // A missing amount becomes 0, and the chip below is then left out instead of showing a zero.
  const { kind, id, amount = 0, currencyId, isEstimate = false, detail, flow } = due;
  const name = dueName(t, due);
  const key = dueKey(due);
  const question: StoryQuestion = {
    text: questionText(t, kind, name, daysLeft),
    topic: scopes[kind],
    subjectId: id,
    label: name,
  };
  // The optional parts are spread in by condition, so body, chip and question are absent as keys,
  // not present as undefined. An estimated amount gets "≈ " before it, and only money that comes
  // in is written as signed.
  return {
    id: `due:${key}`,
    kind: 'alert',
    topic: `due.${kind}`,
    ref: key,
    groupId: 'due',
    dueAt: due.date,
    ...weightOf(due, daysLeft),
    kicker: t(...dueKinds[kind].label),
    title: name,
    ...(detail && { body: detail }),
    ...(amount > 0 && { chip: (isEstimate ? '≈ ' : '') + money.own(amount, currencyId, { signed: flow === 'in' }) }),
    action: { label: t(...ways[kind]), kind: `due:${key}` },
    // Of what comes in nobody asks whether there is enough.
    ...(flow !== 'in' && { question }),
  };
}
