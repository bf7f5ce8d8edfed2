// What the assistant proposes about plans: budgets, reminders, goals and the installments of loans.
import { startOfDay } from '#core/model/day-number.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { openDuesOf } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong, timeOfDay } from '#core/model/jalali.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { spokenDayAhead } from '../spoken-periods.ts';
import { type Answer, type Question, tool } from '../tool.ts';
import { field, momentOf, preparing, sure } from './proposing.ts';

function budget(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t } = basis;
  const category = question.named('category');
  const [amount] = amounts;
  if (!category || !amount || amounts.length !== 1) return;
  return sure(basis, {
    type: 'create_budget',
    summary: category.name,
    payload: { categoryId: category.id, amount },
    fields: [
      ...field(t('دسته', 'Category', 'الفئة'), category.name),
      ...field(
        t('دوره', 'Period', 'الفترة'),
        t('هر ماه، از این ماه', 'Every month, from this one on', 'كل شهر، من هذا الشهر'),
      ),
    ],
  });
}

const hour =
  /(?:ساعت|at|الساعة|الساعه)\s*([\d۰-۹٠-٩]{1,2})(?::([\d۰-۹٠-٩]{2}))?\s*(عصر|شب|بعدازظهر|بعد از ظهر|صبح|pm|am|مساء)?/u;
const late: ReadonlySet<string | undefined> = new Set(['عصر', 'شب', 'بعدازظهر', 'بعد از ظهر', 'pm', 'مساء']);
const reminding =
  /یادم\s+(?:بنداز|بینداز|باشه)|یادآوری\s*(?:کن|بذار|بگذار)?|به من|remind me(?: to)?|set a reminder(?: to| for)?|ذكرني|ضع تذكيرا/giu;

/** "Two days before the cheque" would need its day. */
const besideAnother = /قبل|\bbefore\b/iu;
const everyDay = /هر\s?روز|روزانه|every ?day|daily|كل يوم|يوميا/iu;

function hourIn(text: string): [hour: number, minute: number] {
  const [, hours, minute, part] = hour.exec(text) ?? [];
  if (hours === undefined) return [9, 0];
  const isLate = late.has(part) && Number(hours) < 12;
  return [Math.min(Number(hours) + (isLate ? 12 : 0), 23), Math.min(Number(minute ?? 0), 59)];
}

function reminder(question: Question): Answer | undefined {
  const { basis, period, sentence, text } = question;
  const { t, now, language } = basis;
  if (everyDay.test(text)) {
    return {
      text: t(
        'یادآور هر روزه را در صفحه‌ی یادآورها بگذار.',
        'Set a reminder for every day on the page of reminders.',
        'ضع تذكيرًا لكل يوم في صفحة التذكيرات.',
      ),
      links: [{ title: t('یادآورها', 'Reminders', 'التذكيرات'), route: '/app/reminders' }],
    };
  }
  const ahead = spokenDayAhead(text, now);
  if (besideAnother.test(text) || (!ahead && period && period.kind !== 'day')) return;
  const clock = hourIn(toLatinDigits(text));
  const onDay = (day: Date) => new Date(new Date(day).setHours(...clock));
  const said = onDay(ahead?.day ?? period?.from ?? startOfDay(now));
  // "شنبه" is the next one, unless this one's hour is still to come; so is "at 8".
  const next = period ? period.next : startOfDay(now, 1);
  const at = +said <= now && next ? onDay(next) : said;
  const what = (ahead?.rest ?? sentence)
    .replace(reminding, ' ')
    .replace(hour, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/^(?:که|to|that)\s/, '');
  if (!what) return;
  if (+at <= now) {
    return {
      text: t(
        'آن وقت گذشته است؛ بگو چه روزی و چه ساعتی یادت بیندازم.',
        'That time has passed. Say on which day and at what time to remind you.',
        'مضى ذلك الوقت. قل في أي يوم وساعة أذكّرك.',
      ),
    };
  }
  return sure(basis, {
    type: 'create_reminder',
    summary: what,
    payload: { title: what, at: at.toISOString() },
    fields: [
      ...field(t('یادآوری', 'Reminder', 'التذكير'), what),
      ...field(
        t('وقت', 'Time', 'الوقت'),
        t(
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}, ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
        ),
      ),
    ],
  });
}

const goalOf = ({ recordsOf }: Basis, id: string | undefined) =>
  recordsOf('hadaf', Hadaf).find((goal) => goal.id === id && isOpenGoal(goal));

function goal(question: Question): Answer | undefined {
  const { basis, amounts, args } = question;
  const { t, money } = basis;
  const held = goalOf(basis, question.named('goal')?.id);
  const [amount] = amounts;
  if (!held || !amount || amounts.length !== 1) return;
  if (!isMoneyUnit(held)) {
    return {
      text: t(
        `«${held.onvan}» با پول شمرده نمی‌شود؛ آن را در صفحه‌ی خودش عوض کن.`,
        `“${held.onvan}” is not counted in money. Change it on its own page.`,
        `«${held.onvan}» لا يُحسب بالمال. غيّره في صفحته.`,
      ),
      links: [{ title: held.onvan, route: `/app/hadaf/${encodeURIComponent(held.id)}` }],
    };
  }
  const name = field(t('هدف', 'Goal', 'الهدف'), held.onvan);
  if (args.about === 'deposit') {
    const at = momentOf(question);
    if (!at) return;
    const payload = { hadafId: held.id, amount, dateIso: at.toISOString() };
    return sure(basis, { type: 'create_goal_contribution', summary: held.onvan, payload, fields: name });
  }
  const before = field(
    t('قبلاً', 'Before', 'سابقًا'),
    money.own(held.meghdar, held.vahedType === 'toman' ? tomanCurrencyId : rialCurrencyId),
  );
  return sure(basis, {
    type: 'edit_savings_goal',
    summary: held.onvan,
    payload: { id: held.id, amount },
    fields: [...name, ...before],
  });
}

function payInstallment(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t, now, rates, recordsOf } = basis;
  const named = question.named('plan');
  const open = recordsOf('aghsat', Aghsat).filter(
    (plan) => !isReceivable(plan) && !isSettled(plan) && (!named || plan.id === named.id),
  );
  const [plan] = open;
  if (!plan) return;
  if (open.length > 1) {
    return {
      text: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
      choose: {
        prompt: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
        options: open.slice(0, 6).map(({ id, title }) => ({ kind: 'plan', id, label: title })),
      },
    };
  }
  const [next] = openDuesOf(plan, rates.inRials.bind(rates), now);
  const amount = amounts[0] ?? next?.rials;
  const at = momentOf(question);
  if (!amount || amounts.length > 1 || !at) return;
  return sure(basis, {
    type: 'create_installment_payment',
    summary: plan.title,
    payload: { aghsatId: plan.id, amount, dateIso: at.toISOString() },
    fields: field(t('قسط', 'Installment', 'القسط'), plan.title),
  });
}

const drafts = true;

export const planDrafts = {
  draft_budget: tool(preparing, ['list_budgets'], budget, { names: ['category'], times: 'now', drafts }),
  draft_reminder: tool(preparing, ['list_upcoming_dues'], reminder, {
    names: ['plan', 'goal', 'person', 'category'],
    takes: 'sentence',
    drafts,
  }),
  draft_goal: tool(preparing, ['draft_savings_goal'], goal, { names: ['goal'], drafts }),
  draft_installment_payment: tool(preparing, ['draft_installment_payment'], payInstallment, {
    names: ['plan'],
    drafts,
  }),
};
